import { observable, runInAction } from 'mobx';

export type TextLanguage = 'zh-CN' | 'zh-HK' | 'en-US' | 'ja-JP';
export type Wording = Record<TextLanguage, string>;

const spoken = observable.box<TextLanguage>('zh-CN');

export const spokenLanguage = () => spoken.get();

/** The language store says which language the app speaks. */
export const speakOwnTexts = (language: TextLanguage) => runInAction(() => spoken.set(language));

/** Texts that the app brings along. Each is read in the language of the moment; an `observer` follows it. */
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

/** For tables that name texts of both kinds. */
export const isOwn = <Name extends string>(
  texts: Readonly<Record<Name, string>>,
  name: string,
): name is Name => Object.hasOwn(texts, name);
