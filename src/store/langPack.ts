import { type ApiResponse, httpGet } from '../api/client';
import { AppConfig } from '../config/appConfig';
import { getStorage, setStorage } from '../platform/storageUtil';
import { oneceRunFunction } from '../utils/asyncUtil';

export type LangPack = Record<string, Record<string, string>>;

interface HashFile {
  hash: string;
}
interface CachedPack {
  /** Version of the app that stored it: another one may want other texts. */
  ver: string;
  data: LangPack;
}

const { version, ENV_TYPE, hosts, localStorageKeys } = AppConfig;
const folder = `${hosts.cdn}/lang/${version}-prod`;
export const packKey = (lang: string) => `${localStorageKeys.langPack}_${ENV_TYPE}_${lang}`;
const hashKey = (lang: string) => `${localStorageKeys.langPack}${ENV_TYPE}hashKey_${lang}`;

const downloadHash = oneceRunFunction(() =>
  httpGet<HashFile>(`${folder}/hashKey.json?${Date.now()}`),
);

const pending = new Map<string, Promise<ApiResponse<LangPack>>>();

/** The CDN may answer from its cache as long as the query stays the same. */
function downloadPack(lang: string, query: string | number) {
  const download =
    pending.get(lang) ??
    httpGet<LangPack>(`${folder}/${lang}.json?${query}`).finally(() => pending.delete(lang));
  pending.set(lang, download);
  return download;
}

function keep(lang: string, data: LangPack, hash: HashFile | undefined) {
  if (hash) void setStorage(hashKey(lang), hash);
  void setStorage(packKey(lang), { ver: version, data } satisfies CachedPack);
  return data;
}

/** The texts of a language: downloaded once, and again when their hash has changed. Empty when none can be had. */
export async function LangPackLoader(language: string): Promise<LangPack> {
  const lang = language === 'zh-MO' ? 'zh-HK' : language;
  const [cached, cachedHash] = await Promise.all([
    getStorage<CachedPack>(packKey(lang)),
    getStorage<HashFile>(hashKey(lang)),
  ]);

  if (cached?.ver !== version) {
    const pack = await downloadPack(lang, Date.now());
    const hash = await downloadHash();
    if (pack.code !== 0 || !pack.data) return {};
    return keep(lang, pack.data, hash.code === 0 ? hash.data : undefined);
  }

  const hash = await downloadHash();
  if (hash.code !== 0 || !hash.data || hash.data.hash === cachedHash?.hash) return cached.data;
  const pack = await downloadPack(lang, hash.data.hash);
  if (pack.code !== 0 || !pack.data) return cached.data;
  return keep(lang, pack.data, hash.data);
}
