import { observable, runInAction } from 'mobx';

export type TextLanguage = 'zh-CN' | 'zh-HK' | 'en-US' | 'ja-JP';
type Wording = Record<TextLanguage, string>;

const spoken = observable.box<TextLanguage>('zh-CN');

export const spokenLanguage = () => spoken.get();

/** Called by the language store whenever the app's language changes. */
export const speakOwnTexts = (language: TextLanguage) => runInAction(() => spoken.set(language));

/** Texts built into the app, each read in the current language. An `observer` follows changes. */
export function ownTexts<Name extends string>(wordings: Record<Name, Wording>) {
  const texts = {} as Readonly<Record<Name, string>>;
  for (const name of Object.keys(wordings) as Name[]) {
    Object.defineProperty(texts, name, {
      enumerable: true,
      get: () => wordings[name][spokenLanguage()],
    });
  }
  return texts;
}

/** For tables that contain names of the app's own texts and of the chain's. */
export const isOwn = <Name extends string>(
  texts: Readonly<Record<Name, string>>,
  name: string,
): name is Name => Object.hasOwn(texts, name);
