import { observableRef, runInAction } from 'mobx';
import { type AppLanguage, DeviceLocale } from '#/adapter/deviceLocale';
import { localStorageKeys } from '#/config/names';
import { restOrReconnect } from '#/framework/reconnect';
import { setStorage } from '#/platform/storageUtil';
import { speakOwnTexts, spokenLanguage } from '#/texts/ownTexts';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { fileOf, LangPackLoader } from './langPack';
import { isSpare, type LangPack, spareText } from './spareTexts';
import type { Section, Texts } from './texts';

/** Milliseconds before the app asks again for texts that it couldn't download. */
const retryAfter = 10 * 60_000;

/** A piece of a text with its style, such as `fs` for the size and `fc` for the colour. */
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

const counted = /(\d+)((?:<#>)?(?: [a-z-]+)+)\(s\)/g;

/** Turns "1 cup(s)" into "1 cup" and "2 cup(s)" into "2 cups", even if the number is marked. */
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

const merged = new WeakMap<LangPack, Record<string, TextsByKey>>();

function laidOverCommon(pack: LangPack, section: string) {
  const texts: TextsByKey = {
    ...pack.common,
    ...(Object.hasOwn(pack, section) && pack[section]),
  };
  return new Proxy(texts, {
    get: (known, key) =>
      typeof key === 'string' && pack.common
        ? (known[key] ?? spareText(spokenLanguage(), section, key))
        : undefined,
  });
}

/** Caches the merged section, since components request it at every render. */
function sectionOf(pack: LangPack, section: string) {
  const sections = merged.get(pack) ?? {};
  merged.set(pack, sections);
  sections[section] ??= laidOverCommon(pack, section);
  return sections[section];
}

/** The app's current language and its texts. */
class LangStoreService {
  /** Empty until the first texts have loaded. */
  _lang = '';
  /** The language requested last. Its texts may still be loading. */
  asked?: AppLanguage;
  @observableRef accessor langPack: LangPack = {};
  notTabBarPage = false;
  /** Set by the session, whose language the screens observe. */
  onChange: (lang: string) => void = () => {};

  /** The app speaks the language as soon as it has texts, and renews them when newer ones arrive. */
  async setLang(text: string, persist = true) {
    const lang = normalize(text);
    this.asked = lang;
    if (!this._lang) speakOwnTexts(fileOf(lang));
    let shown: LangPack | undefined;
    const show = async (texts: LangPack) => {
      // Meanwhile, another language may have been requested, or newer texts may have arrived.
      if (lang !== this.asked || texts === shown) return;
      shown = texts;
      await this.speak(lang, texts, persist);
    };
    const { langPack } = this;
    const isSpoken = lang === this._lang && !!langPack.common && !isSpare(langPack);
    await show(await LangPackLoader(lang, show, isSpoken ? langPack : undefined));
    if (isSpare(this.langPack)) void this.renew();
  }

  /** Replaces the app's own copy of the texts once there is a connection. */
  private readonly renew = oneceRunFunction(async () => {
    while (isSpare(this.langPack)) {
      await restOrReconnect(retryAfter);
      await this.setLang(this.wanted);
    }
  });

  private async speak(lang: AppLanguage, pack: LangPack, persist: boolean) {
    runInAction(() => {
      this.langPack = pack;
      speakOwnTexts(fileOf(lang));
    });
    if (lang === this._lang) {
      if (this.notTabBarPage) await this.setTabBar();
      return;
    }
    this._lang = lang;
    this.onChange(lang);
    await this.setTabBar();
    if (persist) await setStorage(localStorageKeys.lang, lang);
  }

  /** The language requested last, or the phone's until then. */
  get wanted() {
    return this.asked ?? DeviceLocale.getLanguage();
  }

  /**
   * The texts of a section, merged over the common ones. If `lang` isn't the current language, the
   * app switches to it.
   */
  getLang<S extends Section = 'common'>(lang: string, section?: S): Texts<S> {
    if (lang && lang !== this._lang) void this.setLang(lang, false);
    return sectionOf(this.langPack, section ?? 'common') as Texts<S>;
  }

  /** Replaces placeholders like "<@name@>". Those without a value are replaced by their name. */
  template(text = '', values: Record<string, unknown> = {}): string {
    return withPlurals(text.replace(/<@([\w-]+)@>/g, (_, name) => String(values[name] ?? name)));
  }

  templateFn(text: string | undefined, values: () => Record<string, unknown>): string {
    return this.template(text, values());
  }

  /** Splits a text at "<#>" into its segments. With `joined`, returns the plain text. */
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
