import type { getNewestUnSignAgreements, signAgreements } from '../../src/api/agreement';
import { agreements, regions } from '../cdn/pdf/agreements';
import type { Routes } from '../routes';

export function agreementRoutes(routes: Routes) {
  routes.openGet<typeof getNewestUnSignAgreements>(
    '/api/service-member/openapi/user/app/agreement/:region',
    ({ params: { region = '' }, origin }) => {
      const own = Object.hasOwn(regions, region) ? region : 'CN';
      return agreements.map(({ type, name }) => ({
        type,
        path: `${origin}/zlv-static/v1/pdf/${own}-${name}.pdf`,
      }));
    },
  );

  routes.post<typeof signAgreements>(
    '/api/service-member/vip/user/agreement/sign',
    ({ world, customer, body }) => {
      world.signatures.set(customer, body.userSignAgreeFormList);
      return null;
    },
  );
}
