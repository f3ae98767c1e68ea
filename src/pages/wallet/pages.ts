import type { Pages, Samples } from '../family';
import WalletActivityPage from './activity/index';
import WalletRechargePage from './card_recharge/index';
import WalletRecordsPage from './expenses_record/index';
import WalletHomePage from './index';
import ModifyWalletPasswordPage from './modify_pwd/index';
import WalletOpenedPage from './open_account/index';
import RechargeResultPage from './recharge_result/index';
import ResetWalletPasswordPage from './reset_pwd/index';
import SetWalletPasswordPage from './set_pwd/index';

export const pages: Pages<'wallet'> = {
  'pages/wallet/index': WalletHomePage,
  'pages/wallet/activity/index': WalletActivityPage,
  'pages/wallet/open_account/index': WalletOpenedPage,
  'pages/wallet/set_pwd/index': SetWalletPasswordPage,
  'pages/wallet/modify_pwd/index': ModifyWalletPasswordPage,
  'pages/wallet/reset_pwd/index': ResetWalletPasswordPage,
  'pages/wallet/card_recharge/index': WalletRechargePage,
  'pages/wallet/recharge_result/index': RechargeResultPage,
  'pages/wallet/expenses_record/index': WalletRecordsPage,
};

export const samples: Samples = {
  'pages/wallet/recharge_result/index': { fromPage: 'settlement' },
};
