import type { exchangeCode, exchangeCouponCode, getExchangeStatus } from '#/api/exchangeCode';
import type { Answers, Routes } from '../routes';
import { cardPassword } from '../world/exchangeCodes';

const member = '/api/service-member/vip';

export default function exchangeCodeRoutes(routes: Routes) {
  routes.get<typeof getExchangeStatus>(`${member}/member-card/status`, ({ world, customer }) => ({
    lock: world.exchangeCodes.isLocked(customer),
    status: world.memberships.mayBuy(customer),
  }));

  // Both calls accept codes for memberships and for coupons.
  routes.post<typeof exchangeCode>(
    `${member}/member-card/code/:code`,
    ({ world, customer, params, say }) =>
      world.exchangeCodes.exchange(customer, 'member', params.code, say),
  );
  routes.post<typeof exchangeCouponCode>(
    `${member}/coupon-library/coupon/exchange`,
    ({ world, customer, body, say }) =>
      world.exchangeCodes.exchange(customer, 'coupon', body.code, say),
  );

  routes.openPost<Answers<Response>>('/api/service-member/ocr/identification', ({ world, body }) =>
    Response.json(body.file instanceof Blob ? world.exchangeCodes.read() : { code: 10001 }),
  );

  routes.control('/exchange-codes', ({ world, body }) => {
    const { no, kind } = world.exchangeCodes.print(body);
    return { code: no, password: kind === 'giftCard' ? cardPassword : undefined };
  });
  routes.control('/photos', ({ world, body: { holds } }) => world.exchangeCodes.show(holds));
}
