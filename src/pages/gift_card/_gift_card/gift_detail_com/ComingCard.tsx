import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { ownCardsPage } from '#/components/giftCard/entries';
import { createStyles } from '#/framework/units';
import { WhenLong } from '#/kit/AskAgain';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useStores } from '#/store/context';
import { giftCardTexts } from '#/texts/giftCard';

/**
 * Shown while a paid card is still being created. After a while it links to the customer's cards.
 */
export const ComingCard = observer(() => {
  const { user } = useStores();
  return (
    <View aria-busy style={styles.page}>
      <Icon src="/img/my/gift_card/giftcard_accept_icon_loading.png" style={styles.picture} />
      <Text role="status" style={styles.text}>
        {giftCardTexts.giftOnItsWay}
      </Text>
      <WhenLong patience={8000}>
        <Button
          kind="second"
          size="medium"
          text={giftCardTexts.giftSeeMine}
          onPress={() => Navigator.redirect(ownCardsPage(user))}
        />
      </WhenLong>
    </View>
  );
});

const styles = createStyles({
  page: { alignItems: 'center', gap: 12, paddingTop: 80 },
  picture: { width: 240, height: 200 },
  text: { ...type.text, marginBottom: 12 },
});
