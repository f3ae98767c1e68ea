import type { getNewestUnSignAgreements, signAgreements } from '#/api/agreement';
import { agreements, type Region, regions } from '../cdn/pdf/agreements';
import type { Language } from '../cdn/texts';
import { cdnOf, type Routes } from '../routes';

/** Who reads the mainland's agreements for want of others gets a text in their language. */
const readers: Partial<Record<Language, Region>> = { 'en-US': 'SG', 'ja-JP': 'JP' };

export default function agreementRoutes(routes: Routes) {
  routes.openGet<typeof getNewestUnSignAgreements>(
    '/api/service-member/openapi/user/app/agreement/:region',
    ({ params: { region = '' }, language, origin }) => {
      const isKnown = region !== 'CN' && Object.hasOwn(regions, region);
      const own = isKnown ? region : (readers[language] ?? 'CN');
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
