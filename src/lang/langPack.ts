import { Platform } from 'react-native';
import type { AppLanguage } from '#/adapter/deviceLocale';
import { httpGet, readAs } from '#/api/client';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import type { TextLanguage } from '#/texts/ownTexts';
import { oneceRunFunction, soon } from '#/utils/asyncUtil';
import { like, mapOf, recordOf, type Shape } from '#/utils/shape';
import { type LangPack, spareTexts } from './spareTexts';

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

const { version, ENV_TYPE, hosts } = AppConfig;
const folder = `${hosts.cdn}/lang/${version}-prod`;
export const packKey = (lang: string) => `${localStorageKeys.langPack}_${ENV_TYPE}_${lang}`;
const hashKey = (lang: string) => `${localStorageKeys.langPack}${ENV_TYPE}hashKey_${lang}`;

/** Milliseconds that a download may take. Nobody waits for it, as the app has texts already. */
const patience = 10 * 60_000;
/**
 * Milliseconds before the app uses its own copy of the texts. Phones have it on board, but browsers
 * would download both.
 */
const headStart = Platform.OS === 'web' ? 3000 : 0;

/** Returns undefined if the download fails or the file is invalid. */
const download = <T>(file: string, shape: Shape<T>): Promise<T | undefined> =>
  httpGet(`${folder}/${file}`, {}, false, { patience })
    .then(readAs(shape))
    .then(({ data }) => data);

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
export const fileOf = (language: AppLanguage): TextLanguage =>
  language === 'zh-MO' ? 'zh-HK' : language;

/**
 * Shows the app's own copy of the texts until the pack arrives. Returns the pack, or the copy if the
 * download fails.
 */
async function loadFirst(lang: TextLanguage, show: (texts: LangPack) => void) {
  const download = downloadPack(lang, Date.now());
  const hash = downloadHash();
  const copy = soon(download, undefined, headStart).then((pack) => pack ?? spareTexts(lang));
  show(await Promise.race([copy, download.then((pack) => pack ?? copy)]));
  const pack = await download;
  if (pack) void keep(lang, pack, hash);
  return pack ?? copy;
}

/**
 * Loads the texts of a language, and downloads them only if their hash has changed. `show` gets the
 * texts that are there at once, because the server may take long. `current` are the texts in use, if
 * they are in this language.
 */
export async function LangPackLoader(
  language: AppLanguage,
  show: (texts: LangPack) => void = () => {},
  current?: LangPack,
): Promise<LangPack> {
  const lang = fileOf(language);
  const cached = current
    ? { ver: version, data: current }
    : await getStorage(packKey(lang), soundCache);
  if (cached?.ver !== version) return loadFirst(lang, show);

  show(cached.data);
  const hash = downloadHash();
  const newest = (await hash)?.hash;
  // Read only now, because it is stored after the texts.
  const known = await getStorage(hashKey(lang), soundHash);
  if (!newest || newest === known?.hash) return cached.data;
  const pack = await downloadPack(lang, newest);
  if (pack) void keep(lang, pack, hash);
  return pack ?? cached.data;
}
