import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { useLang } from '#/store/context';

/** In place of a list without cards. `buy` leads to the shop, for whoever can buy some. */
export const NoCards = observer(({ buy }: { buy?: () => void }) => {
  const texts = useLang('vopp');
  return (
    <View style={styles.empty}>
      <EmptyList picture="/img/my/img_giftcard_empty.png" text={texts.vopp_card_empty} />
      {buy && (
        <Button
          kind="gold"
          size="medium"
          text={texts.vopp_card_empty_btn_txt}
          style={styles.buy}
          onPress={buy}
        />
      )}
    </View>
  );
});

const styles = createStyles({
  empty: { alignItems: 'center', gap: 20 },
  buy: { minWidth: 180 },
});
