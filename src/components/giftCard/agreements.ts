import { tell } from '#/adapter/feedback';
import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { getNewestUnSignAgreements } from '#/api/agreement';
import { AgreementType } from '#/api/records/agreement';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { pathInView } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import { giftCardTexts } from '#/texts/giftCard';

/** What holds for gift cards: how they are used, and the charter of everything prepaid. */
export type CardAgreement = 'use' | 'charter';

const types: Record<CardAgreement, number> = {
  use: AgreementType.giftCard,
  charter: AgreementType.prepaidCard,
};

/** The first row that fits the language of the app. */
const regions: [region: string, marks: RegExp][] = [
  ['US', /en|EN/],
  ['CN', /cn|CN/],
  ['HK', /hk|HK|tw|TW/],
  ['JP', /ja|JP/],
  ['MO', /mo|MO/],
];

/** The address of its text; undefined where there is none. */
async function find(wanted: CardAgreement): Promise<string | undefined> {
  const language = await getUserSettingLanguage();
  const region = regions.find(([, marks]) => marks.test(language))?.[0] ?? 'CN';
  const { code, data } = await getNewestUnSignAgreements(region);
  if (code !== 0 || !Array.isArray(data)) return undefined;
  return data.find(({ type }) => Number(type) === types[wanted])?.path;
}

/** Opens it, unless the customer has gone elsewhere meanwhile. */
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
