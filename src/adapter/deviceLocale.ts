import { localeCountry, onLocaleChange } from '#/platform/locale';

export type AppLanguage = 'zh-CN' | 'en-US' | 'zh-HK' | 'ja-JP' | 'zh-MO';

export const languageFromRegion: Record<string, AppLanguage> = {
  CN: 'zh-CN',
  HK: 'zh-HK',
  SG: 'en-US',
  US: 'en-US',
  JP: 'ja-JP',
  MO: 'zh-MO',
};

let subscription: { remove: () => void } | undefined;

function close() {
  subscription?.remove();
  subscription = undefined;
}

export const DeviceLocale = {
  /** Ignores changes of the phone's language: only the customer or a shop changes the app's. */
  init() {
    close();
    subscription = onLocaleChange(() => {});
  },
  close,
  getLanguage: (): AppLanguage => languageFromRegion[localeCountry()] ?? 'zh-CN',
  getCountryCode: () => localeCountry(),
};
