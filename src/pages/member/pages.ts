import type { Pages, Samples } from '../family';
import AboutPage from './about/index';
import ExchangeAreaPage from './exchange_code/exchange_area/index';
import ExchangeResultPage from './exchange_code/exchange_result/index';
import LongImagePage from './long_image_page/index';
import MemberBenefitsPage from './member_benefits/index';
import BenefitIntroductionPage from './member_benefits/introduction_benefits/index';
import MemberCodePage from './member_code/index';
import PaySuccessPage from './member_code/pay_success';
import MessageCenterPage from './message_center/index';
import MissionCenterPage from './mission_center/index';
import MorePage from './more/index';
import MyPointsPage from './my_points/index';
import CardBindRecordPage from './nebbix_immigration/bind_record/index';
import NebbixImmigrationPage from './nebbix_immigration/index';
import OpenNebbixPage from './open_nebbix/index';
import NebbixOpenResultPage from './open_nebbix/open_nebbix_reuslt/index';
import ModifyFormPage from './profile/app/modify_form';
import ProfilePage from './profile/index';
import MemberCardPurchaseRecordPage from './purchase_card_record/index';
import SetBirthdayPage from './setbrithday/index';

import ThemeListPage from './theme/theme_list/index';
import ThemeManagementPage from './theme/theme_management/index';
import ThemePreviewPage from './theme/theme_preview/index';

import BenefitUpgradePage from './upgrade_publicity/index';

export const pages: Pages<'member'> = {
  'pages/member/message_center/index': MessageCenterPage,
  'pages/member/profile/index': ProfilePage,
  'pages/member/profile/app/modify_form': ModifyFormPage,
  'pages/member/setbrithday/index': SetBirthdayPage,
  'pages/member/more/index': MorePage,
  'pages/member/about/index': AboutPage,
  'pages/member/member_code/index': MemberCodePage,
  'pages/member/member_code/pay_success': PaySuccessPage,
  'pages/member/member_benefits/index': MemberBenefitsPage,
  'pages/member/member_benefits/introduction_benefits/index': BenefitIntroductionPage,
  'pages/member/open_nebbix/index': OpenNebbixPage,
  'pages/member/open_nebbix/open_nebbix_reuslt/index': NebbixOpenResultPage,
  'pages/member/exchange_code/exchange_area/index': ExchangeAreaPage,
  'pages/member/exchange_code/exchange_result/index': ExchangeResultPage,
  'pages/member/mission_center/index': MissionCenterPage,
  'pages/member/theme/theme_list/index': ThemeListPage,
  'pages/member/theme/theme_management/index': ThemeManagementPage,
  'pages/member/theme/theme_preview/index': ThemePreviewPage,
  'pages/member/upgrade_publicity/index': BenefitUpgradePage,
  'pages/member/my_points/index': MyPointsPage,
  'pages/member/purchase_card_record/index': MemberCardPurchaseRecordPage,
  'pages/member/long_image_page/index': LongImagePage,
  'pages/member/nebbix_immigration/index': NebbixImmigrationPage,
  'pages/member/nebbix_immigration/bind_record/index': CardBindRecordPage,
};

export const samples: Samples = {
  'pages/member/theme/theme_preview/index': { themeNo: 'T3' },
};
