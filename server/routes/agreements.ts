import type { getNewestUnSignAgreements, signAgreements } from '#/api/agreement';
import { agreements, readBy, regions } from '../cdn/pdf/agreements';
import { cdnOf, type Routes } from '../routes';

export default function agreementRoutes(routes: Routes) {
  routes.openGet<typeof getNewestUnSignAgreements>(
    '/api/service-member/openapi/user/app/agreement/:region',
    ({ params: { region = '' }, language, origin }) => {
      const isKnown = region !== 'CN' && Object.hasOwn(regions, region);
      // In the mainland and in unknown regions, the language decides whose documents are shown.
      const own = isKnown ? region : readBy[language];
      return agreements.map(({ type, name }) => ({
        type,
        path: `${cdnOf({ origin })}/pdf/${own}-${name}.pdf`,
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

  routes.control('/signatures', ({ world, body }) => world.askForSignatures(body.wanted));
}
