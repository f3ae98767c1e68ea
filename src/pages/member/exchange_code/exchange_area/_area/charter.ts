import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { getNewestUnSignAgreements } from '#/api/agreement';
import { AgreementType } from '#/api/records/agreement';

/** The first row that fits the language of the app. */
const regions: [region: string, marks: RegExp][] = [
  ['US', /en|EN/],
  ['CN', /cn|CN/],
  ['HK', /hk|HK|tw|TW/],
  ['JP', /ja|JP/],
  ['MO', /mo|MO/],
];

/** Address of what holds for gift cards; undefined where there are none. */
export async function findCharter(): Promise<string | undefined> {
  const language = await getUserSettingLanguage();
  const region = regions.find(([, marks]) => marks.test(language))?.[0];
  if (!region) return undefined;
  const { code, data } = await getNewestUnSignAgreements(region);
  if (code !== 0 || !Array.isArray(data)) return undefined;
  return data.find(({ type }) => type === AgreementType.prepaidCard)?.path;
}
