/*
 * Lets a customer pay in a shop by showing a code. The code is issued here with its picture, a
 * control route plays the shop's scanner and attaches an amount, and the app polls until the trade
 * is paid.
 */
import type { postCheckTradeStatus } from '#/api/payment';
import type { getMemeberQrcode } from '#/api/user';
import { qrCodeData } from '../cdn/pictures/qrCode';
import type { Routes } from '../routes';

export default function payCodeRoutes(routes: Routes) {
  routes.get<typeof getMemeberQrcode>(
    '/api/service-member/vip/user/card/code',
    ({ world, customer, query }) => {
      const code = world.payCodes.issue(customer, query.is_pay === '1');
      return { code, img: qrCodeData(code) };
    },
  );

  routes.get<typeof postCheckTradeStatus>(
    '/api/service-order/vip/zolvea/trade/polling',
    ({ world, customer, query }) => {
      const trade = world.payCodes.tradeOf(customer, query.payAuthCode ?? '');
      // Until the code has a trade, polling gets an empty status and no error.
      if (!trade) return { zolveaStatus: '', amount: 0 };
      return { zolveaStatus: trade.isPaid ? 'SUCCESS' : 'PROCESSING', amount: trade.amount / 100 };
    },
  );

  /** Scans `code`, or else the latest payment code (of the customer with `phone`, if given). */
  routes.control('/till', ({ world: { customers, payCodes }, body }) => {
    const { phone, zone, code, amount } = body;
    // Without `code` and `phone`, `shownBy` gets no customer.
    const shown = code ?? payCodes.shownBy(phone && customers.named({ phone, zone }));
    // Yuan become cents: 12.5 is scanned as 1250.
    return { scan: payCodes.scan(shown, Math.round(Number(amount) * 100)) };
  });
}
