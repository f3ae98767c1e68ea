import type {
  fetchUserInfo,
  getABTestCode,
  getMemeberClubInfo,
  judgeGuest,
} from '../../src/api/user';
import { type Answers, Refusal, type Routes, sessionOver } from '../routes';

export default function memberRoutes(routes: Routes) {
  routes.get<typeof fetchUserInfo>(
    '/api/service-member/vip/user/wx/info',
    ({ customer }) => customer.record,
  );

  // Whoever came by the messenger and left before giving a phone number logs in anew.
  routes.get<typeof judgeGuest>('/api/service-member/vip/user/type/check', ({ customer }) => {
    if (customer.record.is_guest) throw new Refusal(1002, sessionOver);
    return { id: customer.record.id };
  });

  routes.get<typeof getMemeberClubInfo>(
    '/api/service-member/vip/member/club',
    ({ customer }) => customer.club,
  );

  routes.get<typeof getABTestCode>('/api/base-gateway-vip/vip/ab-test', ({ customer }) =>
    customer.features.map((code) => ({ code })),
  );

  routes.get<Answers<{ id: number; name: string }>>(
    '/api/service-portal/vip/user/info',
    ({ customer: { record } }) => ({ id: record.id, name: record.name }),
  );
}
