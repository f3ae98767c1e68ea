import { observable, runInAction } from 'mobx';
import type { TextLanguage } from '#/texts/ownTexts';
import { rest } from '#/utils/asyncUtil';

/** Texts by section and key. */
export type LangPack = Record<string, Record<string, string>>;

/** Milliseconds before a browser tries again to download a copy. */
const retryAfter = 3000;

/** The app's own copies of the language packs. Browsers download them when they are needed. */
const copies: Record<TextLanguage, () => Promise<{ default: LangPack }>> = {
  'zh-CN': () => import('../../assets/lang/zh-CN.json'),
  'zh-HK': () => import('../../assets/lang/zh-HK.json'),
  'en-US': () => import('../../assets/lang/en-US.json'),
  'ja-JP': () => import('../../assets/lang/ja-JP.json'),
};

const loaded = observable.map<TextLanguage, LangPack>([], { deep: false });
const loading: Partial<Record<TextLanguage, Promise<LangPack>>> = {};

async function load(language: TextLanguage): Promise<LangPack> {
  try {
    const { default: copy } = await copies[language]();
    runInAction(() => loaded.set(language, copy));
    return copy;
  } catch {
    await rest(retryAfter);
    return load(language);
  }
}

/** Resolves once the copy is there. A browser without a connection waits for one. */
export function spareTexts(language: TextLanguage) {
  loading[language] ??= load(language);
  return loading[language];
}

/** Whether these texts are the app's own copy. */
export const isSpare = (pack: LangPack) => [...loaded.values()].includes(pack);

/** A text that the downloaded pack lacks. Without it, a button could have no name. */
export function spareText(language: TextLanguage, section: string, key: string) {
  const copy = loaded.get(language);
  if (!copy) void spareTexts(language);
  return copy?.[section]?.[key] ?? copy?.common?.[key];
}
