import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { useLang, useStores } from '#/store/context';

const openShop = () => Navigator.to(routes.giftCard);

/** Shown instead of an empty list. Customers who can buy cards get a link to the shop. */
export const NoCards = observer(({ buy = openShop }: { buy?: () => void }) => {
  const texts = useLang('vopp');
  const { user } = useStores();
  useEffect(() => void user.checkGiftCardAB(), [user]);
  return (
    <EmptyList picture="/img/my/img_giftcard_empty.png" text={texts.vopp_card_empty}>
      {user.isShowGiftCardPurchase !== false && (
        <Button
          size="medium"
          text={texts.vopp_card_empty_btn_txt}
          style={styles.buy}
          onPress={buy}
        />
      )}
    </EmptyList>
  );
});

const styles = createStyles({
  buy: { minWidth: 180 },
});
