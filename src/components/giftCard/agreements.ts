import { tell } from '#/adapter/feedback';
import { getCurrentLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { getNewestUnSignAgreements } from '#/api/agreement';
import { AgreementType } from '#/api/records/agreement';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { pathInView } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import { giftCardTexts } from '#/texts/giftCard';

/** "use": terms of gift cards. "charter": terms of all prepaid cards. */
export type CardAgreement = 'use' | 'charter';

const types: Record<CardAgreement, number> = {
  use: AgreementType.giftCard,
  charter: AgreementType.prepaidCard,
};

/** Region of the agreements for a language of the app. The first match counts. */
const regions: [region: string, marks: RegExp][] = [
  ['US', /en|EN/],
  ['CN', /cn|CN/],
  ['HK', /hk|HK|tw|TW/],
  ['JP', /ja|JP/],
  ['MO', /mo|MO/],
];

/** The address of the agreement's text. */
async function find(wanted: CardAgreement): Promise<string | undefined> {
  const language = await getCurrentLanguage();
  const region = regions.find(([, marks]) => marks.test(language))?.[0] ?? 'CN';
  const { code, data } = await getNewestUnSignAgreements(region);
  if (code !== 0 || !Array.isArray(data)) return undefined;
  return data.find(({ type }) => Number(type) === types[wanted])?.path;
}

/** Opens an agreement, unless the customer has left the page meanwhile. */
export async function readCardAgreement(wanted: CardAgreement) {
  const page = pathInView();
  const path = await find(wanted);
  if (pathInView() !== page) return;
  const texts = LangStore.getLang('', 'vopp');
  if (!path) return tell(giftCardTexts.noCharter);
  const title = {
    use: texts.vopp_card_agreement_use,
    charter: texts.vopp_card_agreement_zhangcheng,
  }[wanted];
  Navigator.to(url(routes.serviceProtocol, { path, title }));
}
