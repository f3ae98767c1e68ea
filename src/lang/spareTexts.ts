import aboutVy from '../../server/cdn/lang/about_vy.json';
import address from '../../server/cdn/lang/address.json';
import agreementAlert from '../../server/cdn/lang/agreement_alert.json';
import bankCard from '../../server/cdn/lang/bank_card.json';
import code from '../../server/cdn/lang/code.json';
import common from '../../server/cdn/lang/common.json';
import coupon from '../../server/cdn/lang/coupon.json';
import evaluation from '../../server/cdn/lang/evaluation.json';
import exchangeCode from '../../server/cdn/lang/exchange_code.json';
import home from '../../server/cdn/lang/home.json';
import index from '../../server/cdn/lang/index.json';
import invoice from '../../server/cdn/lang/invoice.json';
import languageSetting from '../../server/cdn/lang/language_setting.json';
import login from '../../server/cdn/lang/login.json';
import logistics from '../../server/cdn/lang/logistics.json';
import lookLocation from '../../server/cdn/lang/look_localtion.json';
import mall from '../../server/cdn/lang/mall.json';
import mallFusion from '../../server/cdn/lang/mall_fusion.json';
import member from '../../server/cdn/lang/member.json';
import memberCode from '../../server/cdn/lang/member_code.json';
import messageCenter from '../../server/cdn/lang/message_center.json';
import missionCenter from '../../server/cdn/lang/mission_center.json';
import my from '../../server/cdn/lang/my.json';
import party from '../../server/cdn/lang/party.json';
import profile from '../../server/cdn/lang/profile.json';
import protocol from '../../server/cdn/lang/protocol.json';
import refund from '../../server/cdn/lang/refund.json';
import remark from '../../server/cdn/lang/remark.json';
import seckill from '../../server/cdn/lang/seckill.json';
import selectAddress from '../../server/cdn/lang/selectAddress.json';
import setbirthday from '../../server/cdn/lang/setbirthday.json';
import setting from '../../server/cdn/lang/setting.json';
import settlement from '../../server/cdn/lang/settlement.json';
import tab from '../../server/cdn/lang/tab.json';
import theme from '../../server/cdn/lang/theme.json';
import transfer from '../../server/cdn/lang/transfer.json';
import userCenter from '../../server/cdn/lang/userCenter.json';
import vopp from '../../server/cdn/lang/vopp.json';
import wallet from '../../server/cdn/lang/wallet.json';

/** All sections of the language packs, each text in four languages. */
export const spareTexts = {
  common,
  tab,
  transfer,
  login,
  userCenter,
  profile,
  setbirthday,
  setting,
  language_setting: languageSetting,
  about_vy: aboutVy,
  message_center: messageCenter,
  agreement_alert: agreementAlert,
  home,
  member_code: memberCode,
  bank_card: bankCard,
  my,
  seckill,
  wallet,
  index,
  party,
  settlement,
  remark,
  address,
  selectAddress,
  code,
  look_localtion: lookLocation,
  refund,
  logistics,
  evaluation,
  invoice,
  coupon,
  mall_fusion: mallFusion,
  member,
  mission_center: missionCenter,
  exchange_code: exchangeCode,
  theme,
  vopp,
  mall,
  protocol,
};
