import { observer } from 'mobx-react-lite';
import { money } from '#/adapter/money';
import { TotalLine } from '#/components/TotalLine';
import { UserAddress } from '#/components/UserAddress';
import { colors } from '#/config/colors';
import { AskAgain } from '#/kit/AskAgain';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';
import { plus } from '#/utils/decimalMath';
import { Card, Line } from './Card';
import { MallLists } from './MallLists';
import type { MallShare } from './MallShare';
import { ModeField, ModeItem } from './ModeItem';
import { ZolveaCoupon } from './ZolveaCoupon';

interface Props {
  mall: MallShare;
  isSeckill: boolean;
  onChooseCoupons: () => void;
}

export const MallSection = observer(({ mall, isSeckill, onChooseCoupons }: Props) => {
  const texts = useLang('settlement');
  const { mallGoods: goods, mallAddress } = mall;
  // The department store sells in yuan, whatever the shop's currency is.
  const yuan = (amount: number) => (mall.isPriced ? money(amount, 'CNY') : '…');
  const saved = goods.mallActivityLists.reduce(
    (sum, { activityDiscount }) => plus(sum, activityDiscount),
    0,
  );
  return (
    <Card>
      <UserAddress mallAddress={mallAddress} choose={mall.chooseAddress} />
      <Line />
      <MallLists mallGoods={goods} isSeckill={isSeckill} />
      <Line />
      {!isSeckill && (
        <ModeItem
          title={texts.sett_remark}
          renderValue={
            <ModeField
              aria-label={texts.sett_remark}
              value={mall.shoppingMallRemark}
              placeholder={texts.sett_need_remark}
              maxLength={50}
              onChangeText={mall.onRemark}
            />
          }
        />
      )}
      {mall.isPricing && <AskAgain retry={mall.retry} />}
      {(!!mallAddress?.address || goods.deliveryPrice > 0) && (
        <ModeItem title={texts.sett_delivery_way} value={yuan(goods.deliveryPrice)} />
      )}
      {!isSeckill && (
        <ZolveaCoupon
          isMall
          selectCoupon={goods.mallCoupons.map(({ couponName, couponDiscount }) => ({
            name: couponName,
            discount: couponDiscount,
          }))}
          useZolveaCoupons={mall.useMallCoupons}
          onClick={onChooseCoupons}
        />
      )}
      {saved > 0 && (
        <ModeItem title={checkoutTexts.mallSaved} value={yuan(-saved)} valueColor={colors.link} />
      )}
      <Line />
      <TotalLine
        title={LangStore.template(texts.sett_total_goods, {
          goodsQuantity: goods.goodsQuantity,
        })}
        amount={yuan(goods.paymentPrice)}
      />
    </Card>
  );
});
