import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { TotalLine } from '#/components/TotalLine';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { couponExtra, couponsWithin } from '#/rules/checkout/discounts';
import { modeType } from '#/rules/checkout/records';
import { useLang, useStores } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';
import { times } from '#/utils/decimalMath';
import { AppointmentBox } from './AppointmentBox';
import { Card, Line } from './Card';
import type { CupSticker } from './CupSticker';
import { DispatchType } from './DispatchType';
import { HeaderAddress } from './HeaderAddress';
import { MixPay } from './MixPay';
import { ModeItem } from './ModeItem';
import { OrderTime } from './OrderTime';
import { PackingCharges } from './PackingCharges';
import type { PayMeans } from './PayMeans';
import { PhonePut } from './PhonePut';
import { StickerEntry } from './StickerEntry';
import { TaxBox } from './TaxBox';
import type { TeaShare } from './TeaShare';
import { ZolveaCoupon } from './ZolveaCoupon';
import { ZolveaLists } from './ZolveaLists';

interface Props {
  tea: TeaShare;
  means: PayMeans;
  sticker: CupSticker;
  isParty: boolean;
  /** Shown below the shop and the time, so that they stay in place when the tips change. */
  tips: ReactNode;
  onChooseCoupons: () => void;
}

export const TeaSection = observer((props: Props) => (
  <>
    <WayAndTime {...props} />
    {props.tips}
    <Drinks {...props} />
  </>
));

const WayAndTime = observer(({ tea, isParty }: Props) => {
  const { selectMode, times: pickup, orderMakeWaitInfo: wait } = tea;
  const isPickup = selectMode === modeType.STORE;
  return (
    <Card>
      <HeaderAddress
        selectMode={selectMode}
        zolveaAddress={tea.zolveaAddress}
        isParty={isParty}
        onSelectMode={tea.onSelectMode}
      />
      {isPickup && (
        <>
          <Line />
          <PhonePut phone={tea.phone} onGetPhone={tea.onGetPhone} />
        </>
      )}
      {tea.isJapanShop && (
        <DispatchType
          currentDispatch={tea.mode}
          isParty={isParty}
          onChangeSelectMode={tea.onSelectMode}
        />
      )}
      <Line />
      <AppointmentBox
        selectMode={selectMode}
        pickupTimePeriod={pickup.pickupTimePeriod}
        periodTimeInfo={pickup.periodTimeInfo}
        appointmentLoaded={pickup.days.isLoading && !pickup.days.data}
        isParty={isParty}
        isCanShowAppointBtn={pickup.isCanShowAppointBtn}
        isLaterOnly={pickup.isLaterOnly}
        hasFailed={!!pickup.days.obstacle}
        appointmentClick={pickup.onAppointmentClick}
      />
      {pickup.isMadeAtOnce && tea.isWaitKnown && (
        <OrderTime
          selectMode={selectMode}
          makeQueue={tea.isMakeQueue}
          orderMakeWaitLoaded={tea.isQueueLoading}
          total={wait.total_orders}
          totalCups={wait.total_cups}
          waitTime={wait.wait_time}
          takeawayMins={wait.takeaway_mins}
          estimatedAt={tea.estimatedAt}
        />
      )}
    </Card>
  );
});

const Drinks = observer(({ tea, means, sticker, onChooseCoupons }: Props) => {
  const texts = useLang('settlement');
  const { remark_default, remark_no_contact } = useLang('remark');
  const bags = useStores().shoppingBagStore;
  const { zolveaGoods: drinks, selectMode } = tea;
  const isTaxShown = !tea.isJapanShop && !!bags.shop.tax_rate?.showTaxExcludePrice;
  const openRemark = () =>
    Navigator.to(url(routes.remark, { remark: tea.zolveaRemark, selectMode }));
  return (
    <Card>
      <ZolveaLists
        zolveaGoods={drinks}
        selectMode={tea.mode}
        isMakeQueue={tea.isMakeQueue && tea.times.isMadeAtOnce}
      />
      <Line />
      <StickerEntry sticker={sticker} />
      <ModeItem
        title={texts.sett_remark}
        value={tea.zolveaRemark}
        placeholder={selectMode === modeType.STORE ? remark_default : remark_no_contact}
        onClick={openRemark}
      />
      {selectMode === modeType.TAKEOUT && <DeliveryFee fee={drinks.deliveryPrice} />}
      {drinks.packingFee > 0 && (
        <PackingCharges
          selectMode={selectMode}
          selectPack={{ store: bags.isSelectPackingFee, take_out: bags.isSelectPackingFee }}
          packPrice={bags.money(drinks.packingFee)}
          onClick={tea.onSelectPacking}
        />
      )}
      {isTaxShown && (
        <ModeItem
          title={LangStore.template(checkoutTexts.taxRow, { percent: 7 })}
          titleColor={colors.quiet}
          value={bags.money(drinks.taxPrice)}
        />
      )}
      {drinks.activityLists.map(({ id, name, discount }) => (
        <ModeItem
          key={id}
          title={name}
          blod
          tagText={checkoutTexts.tagFree}
          tagBgc={colors.red}
          value={discount ? `-${bags.money(discount)}` : undefined}
          valueColor={colors.link}
        />
      ))}
      {tea.takesCoupons && (
        <ZolveaCoupon
          hasActivity={drinks.activityLists.length > 0}
          selectCoupon={couponsWithin(drinks.totalPrice, drinks.zolveaCoupons)}
          useZolveaCoupons={tea.useZolveaCoupons}
          extra={couponExtra(tea.orderPrices, drinks.zolveaCoupons)}
          onClick={onChooseCoupons}
        />
      )}
      <Line />
      <TotalLine
        title={LangStore.template(texts.sett_total_goods, {
          goodsQuantity: drinks.goodsQuantity,
        })}
        amount={bags.money(drinks.paymentPrice)}
      />
      <MixPay
        mixPayInfoStatus={means.mixPayInfoStatus}
        orderPayment={means.orderPayment}
        selectWallet={means.selectWallet}
        onSelectMixPay={means.onSelectMixPay}
      />
      {tea.isJapanShop && drinks.taxPrice > 0 && <TaxBox drinks={drinks} />}
    </Card>
  );
});

const DeliveryFee = observer(({ fee }: { fee: number }) => {
  const texts = useLang('settlement');
  const { shoppingBagStore: bags, user } = useStores();
  const { is_increase_delivery_fee, member_level_discount = 0, delivery_fee } = bags.shop;
  const factor = AppConfig.deliveryDiscountVip[user.userInfo.star_level ?? 0] ?? 1;
  const tags = [
    Number(is_increase_delivery_fee) === 1 && texts.sett_night_add_fee,
    Number(member_level_discount) < 1 && texts.sett_vip_discount,
    fee < times(delivery_fee, factor) && texts.sett_tag_cut,
  ].filter((tag): tag is string => !!tag);
  return (
    <ModeItem
      title={texts.sett_delivery_fee}
      renderTag={tags.map((tag) => (
        <View key={tag} style={styles.tag}>
          <Text style={styles.tagText}>{tag}</Text>
        </View>
      ))}
      value={bags.money(fee)}
    />
  );
});

const styles = createStyles({
  tag: {
    marginLeft: 3,
    paddingHorizontal: 4,
    borderRadius: 3,
    borderWidth: 1,
    borderColor: colors.gold,
  },
  tagText: { ...type.mark, color: colors.link },
});
