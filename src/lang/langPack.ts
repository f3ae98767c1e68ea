import { httpGet } from '#/api/client';
import { shortPatience } from '#/api/transport';
import { AppConfig } from '#/config/appConfig';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { like, mapOf, recordOf, type Shape } from '#/utils/shape';

export type LangPack = Record<string, Record<string, string>>;

interface HashFile {
  hash: string;
}
interface CachedPack {
  /** Version of the app that stored the texts. Another version may need other texts. */
  ver: string;
  data: LangPack;
}

const sectionsIn = mapOf(mapOf(like<string>('')));
/** Values that aren't texts count as missing. Without common texts, the pack is useless. */
const soundPack: Shape<LangPack> = (sent) => {
  const pack = sectionsIn(sent);
  return Object.keys(pack?.common ?? {}).length ? pack : undefined;
};
const soundCache = recordOf<CachedPack>({ ver: '', data: soundPack }, 'data');
const soundHash = recordOf<HashFile>({ hash: '' }, 'hash');

const { version, ENV_TYPE, hosts, localStorageKeys } = AppConfig;
const folder = `${hosts.cdn}/lang/${version}-prod`;
export const packKey = (lang: string) => `${localStorageKeys.langPack}_${ENV_TYPE}_${lang}`;
const hashKey = (lang: string) => `${localStorageKeys.langPack}${ENV_TYPE}hashKey_${lang}`;

/** Returns undefined if the download fails or the file is invalid. */
async function download<T>(file: string, shape: Shape<T>): Promise<T | undefined> {
  const { code, data } = await httpGet(`${folder}/${file}`, {}, false, { patience: shortPatience });
  return code === 0 ? shape(data) : undefined;
}

const downloadHash = oneceRunFunction(() => download(`hashKey.json?${Date.now()}`, soundHash));

const pending = new Map<string, Promise<LangPack | undefined>>();

/** `query` bypasses the CDN's cache when it changes. */
function downloadPack(lang: string, query: string | number) {
  const pack =
    pending.get(lang) ??
    download(`${lang}.json?${query}`, soundPack).finally(() => pending.delete(lang));
  pending.set(lang, pack);
  return pack;
}

/** Stores the texts before their hash, so that a stored hash always has its texts. */
async function keep(lang: string, data: LangPack, hash: Promise<HashFile | undefined>) {
  const isKept = await setStorage(packKey(lang), { ver: version, data } satisfies CachedPack);
  const itsHash = await hash;
  if (isKept && itsHash) await setStorage(hashKey(lang), itsHash);
}

/** Macau uses Hong Kong's texts. */
export const fileOf = <Language extends string>(language: Language) =>
  language === 'zh-MO' ? 'zh-HK' : (language as Exclude<Language, 'zh-MO'>);

/** The stored texts of a language, from any version of the app. */
export const storedTexts = async (language: string) =>
  (await getStorage(packKey(fileOf(language)), soundCache))?.data;

/**
 * Loads the texts of a language, and downloads them only if their hash has changed. Falls back to
 * stored texts, or to an empty pack. `show` gets the stored texts at once, because the server may
 * take long.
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
