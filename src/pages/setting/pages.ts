import type { Pages } from '../family';
import AppInfoPage from './app_info/index';
import SettingPage from './index';
import LanguagePage from './language/index';

export const pages: Pages<'setting'> = {
  'pages/setting/index': SettingPage,
  'pages/setting/language/index': LanguagePage,
  'pages/setting/app_info/index': AppInfoPage,
};
