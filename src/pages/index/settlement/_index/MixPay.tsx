import { observer } from 'mobx-react-lite';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import type { MixPayInfo, MixWalletWithGiftStatus } from '#/rules/checkout/balance';
import { useLang, useStores } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';
import { ModeItem } from './ModeItem';

/** Name of the balance: the wallet, the gift cards, or both. Undefined if the customer has none. */
export const mixName = (status?: MixWalletWithGiftStatus) => {
  if (status === 'WALLET_GIFT') return checkoutTexts.balanceBoth;
  if (status === 'WALLET_UN_GIFT') return checkoutTexts.balanceWallet;
  return status === 'UN_WALLET_GIFT' ? checkoutTexts.balanceCard : undefined;
};

interface Props {
  mixPayInfoStatus: MixPayInfo;
  orderPayment: number;
  selectWallet: boolean;
  onSelectMixPay: (selectWallet: boolean) => void;
}

/** Lets the customer pay with the balance of the wallet and the gift cards. */
export const MixPay = observer((props: Props) => {
  const { mixPayInfoStatus, orderPayment, selectWallet, onSelectMixPay } = props;
  const { mixStatus, useBlance } = mixPayInfoStatus;
  const texts = useLang('settlement');
  const { shoppingBagStore: bags } = useStores();
  const name = mixName(mixStatus);
  if (!name) return null;

  const { id = '', city_code } = bags.shop;
  const isAccepted =
    AppConfig.isUseWalletWithGiftShop(String(id)) && !AppConfig.isHKshop(city_code);
  const explain = () =>
    void UiFeedback.showModal({
      content: checkoutTexts.balanceOrder,
      showCancel: false,
      confirmText: texts.common_i_know,
      confirmColor: colors.gold,
    });
  const about = {
    title: name,
    desc: LangStore.template(checkoutTexts.balanceUsable, { price: bags.money(useBlance) }),
    onExplain: explain,
  };
  if (!isAccepted) return <ModeItem {...about} placeholder={checkoutTexts.balanceUnusable} />;
  if (useBlance <= 0) {
    const recharge = () => Navigator.to(url(routes.cardRecharge, { fromPage: 'settlement' }));
    return <ModeItem {...about} value={checkoutTexts.balanceRecharge} onClick={recharge} />;
  }
  const covered = Math.min(useBlance, orderPayment);
  return (
    <ModeItem
      {...about}
      value={
        selectWallet
          ? bags.money(-covered)
          : LangStore.template(checkoutTexts.balanceCovers, { price: bags.money(covered) })
      }
      valueColor={selectWallet ? colors.link : colors.quiet}
      isTicked={selectWallet}
      onClick={() => onSelectMixPay(!selectWallet)}
    />
  );
});
