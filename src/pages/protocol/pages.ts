import type { Pages, Samples } from '../family';
import CouponRulePage from './coupons';
import PdfAgreementPage from './index';
import MemberRankRulePage from './member_rank';
import OpenNebbixAgreementPage from './open_nebbix';
import PointRulePage from './point';
import PrivacyPage from './privacy';
import MemberRuleAgreementPage from './protocol_rule_member';
import RuleDocumentPage from './rule';
import WalletCharterPage from './wallet';
import WantTalkPage from './want_talk';

export const pages: Pages<'protocol'> = {
  'pages/protocol/index': PdfAgreementPage,
  'pages/protocol/coupons': CouponRulePage,
  'pages/protocol/point': PointRulePage,
  'pages/protocol/want_talk': WantTalkPage,
  'pages/protocol/rule': RuleDocumentPage,
  'pages/protocol/member_rank': MemberRankRulePage,
  'pages/protocol/protocol_rule_member': MemberRuleAgreementPage,
  'pages/protocol/open_nebbix': OpenNebbixAgreementPage,
  'pages/protocol/privacy': PrivacyPage,
  'pages/protocol/wallet': WalletCharterPage,
};

export const samples: Samples = {
  'pages/protocol/rule': { name: 'exchange' },
};
