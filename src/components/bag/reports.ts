import { Analytics, track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { goodsFields, reportedProducts } from '#/rules/bag/reports';
import type { ShoppingBagStore } from '#/store/shoppingBag';

const eventId = '1.3.7.2';

export function reportSeen(bags: ShoppingBagStore, isParty: boolean) {
  const { selectedShoppingBagList: tea, selectedMallFusionBagList: mall } = bags;
  const orderProice = isParty ? bags.partyBagTotalPrice : bags.shoppingBagTotalPrice;
  const seen = (goodsid: number, skunum: number) =>
    Analytics.postUserBase({ type: 'show', data: { eventId, goodsid, orderProice, skunum } });
  for (const { productId } of tea.flatMap(reportedProducts)) seen(productId, tea.length);
  for (const { id } of mall) seen(id, mall.length);
}

export function reportCheckout(bags: ShoppingBagStore) {
  const { buyWay, selectedShoppingBagList: tea, selectedMallFusionBagList: mall } = bags;
  const data = { eventId, orderPrice: bags.shoppingBagTotalPrice, skunum: tea.length };
  const click = (goodsid: number) =>
    Analytics.postUserBase({ type: 'click', data: { ...data, goodsid } });
  const order = { buyWay_var: buyWay, buyQuantity_var: bags.shoppingBagTotalCount };
  track(IEventName.PAY_GOODS, '结算订单', order);
  for (const product of tea.flatMap(reportedProducts)) {
    track(IEventName.PAY_GOODS_QTY, '结算商品', goodsFields(product, buyWay));
    click(product.productId);
  }
  for (const { id, itemNo, sku } of mall) {
    const goods = {
      goodsId_var: String(id),
      goodsNo_var: String(itemNo),
      goodsSpecifId_var: String(sku?.skuId ?? 0),
    };
    track(IEventName.MIX_ORDER, '混合订单购买', goods);
    click(id);
  }
}
