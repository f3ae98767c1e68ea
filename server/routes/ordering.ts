/*
 * Answers what the app asks before an order is placed: bookable times at a shop, whether the
 * agreement still has to be signed, the customer's phone binding and the stock of mall items. The
 * handlers keep no state of their own; they read the shared `world` and the customer that the call
 * carries.
 */
import type { getOrderPeriod } from '#/api/checkout';
import type { checkProductsStock } from '#/api/mall';
import type { checkPhoneBindState, judgeAgreement } from '#/api/member';
import type { collectFormId } from '#/api/user';
import { Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { readerAt } from '../world/menu/reader';
import { slotsOf } from '../world/shops/slots';

const portal = '/api/service-portal/vip';

const mustSign = words(
  '请先同意用户协议',
  '請先同意用戶協議',
  'Please accept the agreement first',
  '先に利用規約に同意してください',
);

export default function orderingRoutes(routes: Routes) {
  routes.post<typeof getOrderPeriod>(
    `${portal}/shop/appointment/selectShopAppiontemtTimeDetail`,
    (call) => {
      const { world, body } = call;
      const reader = readerAt(call, body.shopId);
      // A shop that yields no reader gives an empty list of times, not a refusal.
      if (!reader) return [];
      const bookableOn = (day: string) => world.menus.bookableOn(day, reader);
      return slotsOf(reader.shop, body, world.clock.now(), bookableOn);
    },
  );

  routes.get<typeof judgeAgreement>('/api/event/:id', ({ world, customer }) => {
    // Both conditions are needed: while the world doesn't ask for signatures, customers without
    // one pass as well.
    if (world.asksForSignatures && !world.signatures.has(customer)) {
      throw new Refusal(1251, mustSign);
    }
    return null;
  });

  routes.get<typeof checkPhoneBindState>(
    '/api/service-member/vip/user/alipay/phone/binding-status',
    ({ customer }) => ({ status: 1, phone: customer.record.phone }),
  );

  routes.openPost<typeof collectFormId>('/api/service-order/vip/alipay/formid/save', () => null);

  // `A,,B` asks for two barcodes, since empty pieces are dropped. A missing list splits into one
  // empty piece and so ends as an empty object.
  routes.openGet<typeof checkProductsStock>(
    '/api/service-mall-portal/item/query/item/stock',
    ({ world, query }) =>
      Object.fromEntries(
        (query.barcodeList ?? '')
          .split(',')
          .filter(Boolean)
          .map((barcode) => [barcode, world.stockOf(barcode)]),
      ),
  );

  // Only the barcodes named in the body are set.
  routes.control('/stock', ({ world, body }) => {
    for (const [barcode, pieces] of Object.entries<number>(body)) world.scarce.set(barcode, pieces);
  });
}
