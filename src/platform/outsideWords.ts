import { localeCountry } from './locale';

/**
 * Language of the simulated apps. Like real ones, they follow the phone's language, not this app's.
 */
export function phoneLanguage() {
  const country = localeCountry();
  if (country === 'MO' || country === 'TW') return 'HK';
  return country === 'CN' || country === 'HK' || country === 'JP' ? country : 'SG';
}

const places = ['CN', 'HK', 'JP'];
const words: Record<string, readonly [cn: string, hk: string, jp: string]> = {
  'Share with a friend': ['发送给朋友', '傳送給朋友', '友だちに送る'],
  'WeChat login': ['微信登录', '微信登入', 'WeChatでログイン'],
  'Invoice from Zolvea': ['Zolvea为您开具发票', 'Zolvea為您開立發票', 'Zolveaの領収書'],
  'Customer service': ['在线客服', '線上客服', 'カスタマーサポート'],
  Camera: ['扫一扫', '掃一掃', 'カメラ'],
  'Text of the QR code': ['二维码内容', '二維碼內容', 'QRコードの内容'],
  Scan: ['扫描', '掃描', '読み取る'],
  Send: ['发送', '傳送', '送信する'],
  Allow: ['允许', '允許', '許可する'],
  Refuse: ['拒绝', '拒絕', '許可しない'],
  Cancel: ['取消', '取消', 'キャンセル'],
  Fail: ['模拟发送失败', '模擬傳送失敗', '送信に失敗する'],
  Close: ['关闭', '關閉', '閉じる'],
};

/** Translates a text of the simulated apps to the phone's language. Names stay as they are. */
export const outsideText = (text: string) =>
  text
    .split('\n')
    .map((line) => words[line]?.[places.indexOf(phoneLanguage())] ?? line)
    .join('\n');
