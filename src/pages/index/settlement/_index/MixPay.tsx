import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import type { MixPayInfo, MixWalletWithGiftStatus } from '#/rules/checkout/balance';
import { useLang, useStores } from '#/store/context';

/** What pays; undefined: nothing does. */
export const mixName = (texts: Texts<'settlement'>, status?: MixWalletWithGiftStatus) => {
  if (status === 'WALLET_GIFT') return texts.sett_balance_both;
  if (status === 'WALLET_UN_GIFT') return texts.sett_balance_wallet;
  return status === 'UN_WALLET_GIFT' ? texts.sett_balance_card : undefined;
};

interface Props {
  mixPayInfoStatus: MixPayInfo;
  /** What the order costs. */
  orderPayment: number;
  /** The balance is used. */
  selectWallet: boolean;
  onSelectMixPay: (selectWallet: boolean) => void;
  /** The wallet's security is to be looked after. */
  onControlResetPop?: () => void;
}

/** Pays from the balance of the wallet and the gift cards. */
export const MixPay = observer((props: Props) => {
  const { mixPayInfoStatus, orderPayment, selectWallet, onSelectMixPay, onControlResetPop } = props;
  const { mixStatus, useBlance, walletBalance } = mixPayInfoStatus;
  const texts = useLang('settlement');
  const { shoppingBagStore: bags } = useStores();
  const name = mixName(texts, mixStatus);
  if (!name) return null;

  const { id = '', city_code } = bags.shop;
  const isAccepted =
    AppConfig.isUseWalletWithGiftShop(String(id)) && !AppConfig.isHKshop(city_code);
  const explain = () =>
    void UiFeedback.showModal({
      content: texts.sett_balance_order,
      showCancel: false,
      confirmText: texts.common_i_know,
      confirmColor: colors.gold,
    });
  const flip = () => {
    onSelectMixPay(!selectWallet);
    const hasWallet = mixStatus !== 'UN_WALLET_GIFT' && Number(walletBalance) !== 0;
    if (!selectWallet && hasWallet) onControlResetPop?.();
  };
  const control = () => {
    if (!isAccepted) return <Text style={styles.quiet}>{texts.sett_balance_unusable}</Text>;
    if (useBlance <= 0) {
      const recharge = () => Navigator.to(url(routes.cardRecharge, { fromPage: 'settlement' }));
      return (
        <Tappable role="link" hitSlop={10} style={styles.control} onPress={recharge}>
          <Text style={styles.title}>{texts.sett_balance_recharge}</Text>
          <Icon src="/img/common/black_arrow_right.png" style={styles.info} />
        </Tappable>
      );
    }
    return (
      <Tappable
        role="checkbox"
        aria-checked={selectWallet}
        aria-label={name}
        hitSlop={10}
        style={styles.control}
        onPress={flip}
      >
        <Text style={[styles.amount, selectWallet && styles.used]}>
          {bags.money(-Math.min(useBlance, orderPayment))}
        </Text>
        <Icon
          src={`/img/common/${selectWallet ? 'round_black_ok' : 'gouxuankuang'}.png`}
          style={styles.tick}
        />
      </Tappable>
    );
  };

  return (
    <View style={styles.row}>
      <Tappable style={styles.about} onPress={explain}>
        <View style={styles.head}>
          <Text style={styles.title}>
            {LangStore.template(texts.sett_balance_usable, { price: bags.money(useBlance) })}
          </Text>
          <Icon src="/img/common/about-icon.png" style={styles.info} />
        </View>
        <Text style={styles.quiet}>{name}</Text>
      </Tappable>
      {control()}
    </View>
  );
});

const styles = createStyles({
  row: { minHeight: 56, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  about: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.ink },
  info: { width: 14, height: 14 },
  quiet: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  control: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
  // Until it is chosen, nothing is taken off.
  amount: { fontSize: 14, fontVariant: ['tabular-nums'], color: colors.quiet },
  used: { color: colors.link },
  tick: { width: 20, height: 20 },
});
