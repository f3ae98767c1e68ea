import type { Pages, Samples } from '../family';
import BindPhoneLoginPage from './login_bind_phone/index';
import SmsCodeLoginPage from './login_phone_smscode/index';
import LoginPhonePage from './login_rn/login_phone';
import VerCodePage from './ver_code/index';
import ZoneSelectPage from './zone_select/zone_select_screen';

export const pages: Pages<'login'> = {
  'pages/login/login_rn/login_phone': LoginPhonePage,
  'pages/login/zone_select/zone_select_screen': ZoneSelectPage,
  'pages/login/ver_code/index': VerCodePage,
  'pages/login/login_bind_phone/index': BindPhoneLoginPage,
  'pages/login/login_phone_smscode/index': SmsCodeLoginPage,
};

export const samples: Samples = {
  'pages/login/ver_code/index': { type: 'phone', value: '1', mode: 'login' },
};
