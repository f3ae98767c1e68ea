import type { Pages } from '../family';
import AboutPage from './about/index';
import MemberCodePage from './member_code/index';
import PaySuccessPage from './member_code/pay_success';
import MessageCenterPage from './message_center/index';
import MorePage from './more/index';
import ModifyFormPage from './profile/app/modify_form';
import ProfilePage from './profile/index';
import SetBirthdayPage from './setbrithday/index';

export const pages: Pages = {
  'pages/member/message_center/index': MessageCenterPage,
  'pages/member/profile/index': ProfilePage,
  'pages/member/profile/app/modify_form': ModifyFormPage,
  'pages/member/setbrithday/index': SetBirthdayPage,
  'pages/member/more/index': MorePage,
  'pages/member/about/index': AboutPage,
  'pages/member/member_code/index': MemberCodePage,
  'pages/member/member_code/pay_success': PaySuccessPage,
};
