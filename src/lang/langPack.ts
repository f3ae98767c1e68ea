import { httpGet } from '#/api/client';
import { shortPatience } from '#/api/transport';
import { AppConfig } from '#/config/appConfig';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { like, recordOf, type Shape } from '#/utils/shape';

export type LangPack = Record<string, Record<string, string>>;

interface HashFile {
  hash: string;
}
interface CachedPack {
  /** Version of the app that stored it: another one may want other texts. */
  ver: string;
  data: LangPack;
}

const soundPack = recordOf<LangPack>({ common: {} }, 'common');
const soundCache = like<CachedPack>({ ver: '', data: { common: {} } });
const soundHash = recordOf<HashFile>({ hash: '' }, 'hash');

const { version, ENV_TYPE, hosts, localStorageKeys } = AppConfig;
const folder = `${hosts.cdn}/lang/${version}-prod`;
export const packKey = (lang: string) => `${localStorageKeys.langPack}_${ENV_TYPE}_${lang}`;
const hashKey = (lang: string) => `${localStorageKeys.langPack}${ENV_TYPE}hashKey_${lang}`;

/** Undefined when the file doesn't come, or is something else. */
async function download<T>(file: string, shape: Shape<T>): Promise<T | undefined> {
  const { code, data } = await httpGet(`${folder}/${file}`, {}, false, { patience: shortPatience });
  return code === 0 ? shape(data) : undefined;
}

const downloadHash = oneceRunFunction(() => download(`hashKey.json?${Date.now()}`, soundHash));

const pending = new Map<string, Promise<LangPack | undefined>>();

/** The CDN may answer from its cache as long as the query stays the same. */
function downloadPack(lang: string, query: string | number) {
  const pack =
    pending.get(lang) ??
    download(`${lang}.json?${query}`, soundPack).finally(() => pending.delete(lang));
  pending.set(lang, pack);
  return pack;
}

/** The hash says which texts are there, so it comes after them. */
async function keep(lang: string, data: LangPack, hash: Promise<HashFile | undefined>) {
  const isKept = await setStorage(packKey(lang), { ver: version, data } satisfies CachedPack);
  const itsHash = await hash;
  if (isKept && itsHash) await setStorage(hashKey(lang), itsHash);
}

/** Macau reads Hong Kong's. */
export const fileOf = <Language extends string>(language: Language) =>
  language === 'zh-MO' ? 'zh-HK' : (language as Exclude<Language, 'zh-MO'>);

/** What the phone has of a language, of whatever version. */
export const storedTexts = async (language: string) =>
  (await getStorage(packKey(fileOf(language)), soundCache))?.data;

/**
 * The texts of a language: downloaded once, and again when their hash has changed. Earlier ones stay until then.
 * Empty when none can be had. `show` gets those that the phone has at once: the server may take long.
 */
export async function LangPackLoader(
  language: string,
  show: (texts: LangPack) => void = () => {},
): Promise<LangPack> {
  const lang = fileOf(language);
  const [cached, cachedHash] = await Promise.all([
    getStorage(packKey(lang), soundCache),
    getStorage(hashKey(lang), soundHash),
  ]);

  if (cached?.ver !== version) {
    const pack = await downloadPack(lang, Date.now());
    if (!pack) return cached?.data ?? {};
    void keep(lang, pack, downloadHash());
    return pack;
  }

  show(cached.data);
  const hash = downloadHash();
  const newest = (await hash)?.hash;
  if (!newest || newest === cachedHash?.hash) return cached.data;
  const pack = await downloadPack(lang, newest);
  if (pack) void keep(lang, pack, hash);
  return pack ?? cached.data;
}
