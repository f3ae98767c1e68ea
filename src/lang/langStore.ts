import { observable, observableRef, runInAction } from 'mobx';
import { type AppLanguage, DeviceLocale } from '#/adapter/deviceLocale';
import { AppConfig } from '#/config/appConfig';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { speakOwnTexts, spokenLanguage, type Wording } from '#/texts/ownTexts';
import { oneceRunFunction, rest } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { fileOf, type LangPack, LangPackLoader, storedTexts } from './langPack';
import type { spareTexts } from './spareTexts';
import type { Section, Texts } from './texts';

/** A piece of a text with the style written in front of it, such as `fs` size and `fc` colour. */
export interface RichTextSegment {
  value: string;
  [style: string]: unknown;
}

const languages: [marks: RegExp, language: AppLanguage][] = [
  [/cn|CN/, 'zh-CN'],
  [/en|EN/, 'en-US'],
  [/hk|HK|tw|TW/, 'zh-HK'],
  [/jp|JP/, 'ja-JP'],
  [/mo|MO/, 'zh-MO'],
];

const normalize = (text: string): AppLanguage =>
  languages.find(([marks]) => marks.test(text))?.[1] ?? 'zh-CN';

const retryAfter = 3000;
const counted = /(\d+)((?:<#>)?(?: [a-z-]+)+)\(s\)/g;

/** "1 cup(s)" is "1 cup", "2 cup(s)" are "2 cups", also where the number is marked. */
export const withPlurals = (text: string) =>
  text.replace(counted, (_, count, words) => `${count}${words}${count === '1' ? '' : 's'}`);

function segment(text: string): RichTextSegment {
  const [style = '', value] = text.split('=>');
  if (value === undefined) return { value: text };
  try {
    return { value, ...JSON.parse(style) };
  } catch {
    return { value };
  }
}

type TextsByKey = Record<string, string | undefined>;

/** What a pack lacks, the app says in words of its own: nothing that can be tapped is left without a name. */
const spare = observable.box<typeof spareTexts>(undefined, { deep: false });
const loadSpare = oneceRunFunction(async () => {
  while (!spare.get()) {
    await import('./spareTexts').then(
      ({ spareTexts }) => runInAction(() => spare.set(spareTexts)),
      // Without a connection a browser doesn't get them, either.
      () => rest(retryAfter),
    );
  }
});

function spareText(section: string, key: string) {
  const sections: Record<string, Record<string, Wording>> | undefined = spare.get();
  if (!sections) void loadSpare();
  return (sections?.[section]?.[key] ?? sections?.common?.[key])?.[spokenLanguage()];
}

const merged = new WeakMap<LangPack, Record<string, TextsByKey>>();

function laidOverCommon(pack: LangPack, section: string) {
  const texts: TextsByKey = {
    ...pack.common,
    ...(Object.hasOwn(pack, section) && pack[section]),
  };
  return new Proxy(texts, {
    get: (known, key) =>
      typeof key === 'string' && pack.common ? (known[key] ?? spareText(section, key)) : undefined,
  });
}

/** Every component asks for its section whenever it draws: each is put together once for a pack. */
function sectionOf(pack: LangPack, section: string) {
  const sections = merged.get(pack) ?? {};
  merged.set(pack, sections);
  sections[section] ??= laidOverCommon(pack, section);
  return sections[section];
}

/** The language that the app speaks, and its texts. */
class LangStoreService {
  /** Empty until the first texts have arrived. */
  _lang = '';
  private asked?: AppLanguage;
  /** The texts are those of the last start, in another language than this one asked for. */
  private isMakeshift = false;
  private timer?: ReturnType<typeof setTimeout>;
  @observableRef accessor langPack: LangPack = {};
  notTabBarPage = false;
  /** Tells the session, which the screens observe. */
  onChange: (lang: string) => void = () => {};

  /** False when the texts can't be had: then the app goes on in the language that it speaks. */
  async setLang(text: string, persist = true): Promise<boolean> {
    const lang = normalize(text);
    this.asked = lang;
    if (!this.hasTexts) speakOwnTexts(fileOf(lang));
    let shown: LangPack | undefined;
    const show = async (texts: LangPack) => {
      // Another language may have been asked for since.
      if (lang !== this.asked || texts === shown) return;
      shown = texts;
      this.isMakeshift = false;
      await this.speak(lang, texts, persist);
    };
    const pack = await LangPackLoader(lang, show);
    if (pack.common) {
      await show(pack);
      return true;
    }
    if (!this.hasTexts) await this.speakAsBefore();
    this.retryLater();
    return false;
  }

  /** Until a start gets the texts of its language, those of the last start will do. */
  private async speakAsBefore() {
    const before = await getStorage(AppConfig.localStorageKeys.lang, like<string>(''));
    const texts = before && (await storedTexts(before));
    if (!texts || this.hasTexts) return;
    this.isMakeshift = true;
    await this.speak(before, texts, false);
  }

  private async speak(lang: string, pack: LangPack, persist: boolean) {
    runInAction(() => {
      this.langPack = pack;
      speakOwnTexts(fileOf(normalize(lang)));
    });
    if (lang === this._lang) {
      if (this.notTabBarPage) await this.setTabBar();
      return;
    }
    this._lang = lang;
    this.onChange(lang);
    await this.setTabBar();
    if (persist) await setStorage(AppConfig.localStorageKeys.lang, lang);
  }

  /** A start without a connection gets its texts as soon as the server can be reached. */
  private retryLater() {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      if (!this.hasTexts || this.isMakeshift) void this.setLang(this.wanted);
    }, retryAfter);
  }

  /** What was asked for last; its texts may be under way. */
  get wanted() {
    return this.asked ?? DeviceLocale.getLanguage();
  }

  get hasTexts() {
    return !!this.langPack.common;
  }

  /** The texts of a section over those that every page shares. Another language than the current one is switched to. */
  getLang<S extends Section = 'common'>(lang: string, section?: S): Texts<S> {
    if (lang && lang !== this._lang) void this.setLang(lang, false);
    return sectionOf(this.langPack, section ?? 'common') as Texts<S>;
  }

  /** Fills "<@name@>"; a name without a value is written as it is. */
  template(text = '', values: Record<string, unknown> = {}): string {
    return withPlurals(text.replace(/<@([\w-]+)@>/g, (_, name) => String(values[name] ?? name)));
  }

  templateFn(text: string | undefined, values: () => Record<string, unknown>): string {
    return this.template(text, values());
  }

  /** Segments stand between "<#>"; with `joined`, their texts in one. */
  getTextInfo(text: unknown, joined: true): string;
  getTextInfo(text: unknown, joined?: false): RichTextSegment[] | '';
  getTextInfo(text: unknown, joined = false) {
    if (typeof text !== 'string') return '';
    const segments = text.split('<#>').map(segment);
    return joined ? segments.map(({ value }) => value).join('') : segments;
  }

  async setTabBar() {
    if (this.langPack.common) this.notTabBarPage = false;
  }
}

export const LangStore = new LangStoreService();
