import type {
  bindEmailApi,
  bindWechat,
  getLogin_v1,
  getLogin_v2,
  LoginFields,
  replaceEmail,
  replacePhone,
  sendEmailSMS,
  sendPhoneSMS,
  unbindAccount,
} from '#/api/login';
import type { LoginResult } from '#/api/records/login';
import type { bindPoneJava, getSmsCodeJava } from '#/api/user';
import type { Language } from '../cdn/texts';
import { type Call, type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { addressOf, type Contact, type Customer } from '../world/customers';
import type { World } from '../world/world';

const refusals = {
  phone: words(
    '请输入正确的手机号',
    '請輸入正確的手機號碼',
    'Please check the phone number',
    '電話番号をご確認ください',
  ),
  mainland: words(
    '这不是中国内地（+86）的手机号，请先选择国家或地区',
    '這不是中國內地（+86）的手機號碼，請先選擇國家或地區',
    "That's no number in mainland China (+86). Choose your country code first",
    '中国本土（+86）の番号ではありません。先に国番号をお選びください',
  ),
  email: words(
    '请输入正确的邮箱',
    '請輸入正確的電郵地址',
    'Please check the email address',
    'メールアドレスをご確認ください',
  ),
  code: words(
    '验证码不正确或已过期',
    '驗證碼不正確或已過期',
    'That code is wrong or too old',
    '認証コードが正しくないか、期限切れです',
  ),
  taken: words(
    '已被其他账号使用',
    '已被其他帳戶使用',
    'Another account uses this already',
    '別のアカウントで使われています',
  ),
  tooOften: words(
    '操作过于频繁，请10分钟后再试',
    '操作過於頻繁，請10分鐘後再試',
    'Too many tries. Please try again in 10 minutes',
    '操作回数が多すぎます。10分後にもう一度お試しください',
  ),
  weChat: words(
    '微信登录失败，请重试',
    '微信登入失敗，請再試一次',
    "WeChat didn't log you in. Please try again",
    'WeChatでログインできませんでした。もう一度お試しください',
  ),
};

const codeText = words(
  '【Zolvea】验证码：<code>，5分钟内有效，请勿告诉他人。',
  '【Zolvea】驗證碼：<code>，5分鐘內有效，請勿告訴他人。',
  "Zolvea: your code is <code>. It works for 5 minutes. Don't share it with anyone.",
  '【Zolvea】認証コード：<code>（5分間有効）。ほかの人に教えないでください。',
);

function sendCode({ world, say }: Call, contact: Contact) {
  const address = addressOf(contact);
  if (world.codes.isBlocked(address, 'code')) throw new Refusal(400106, refusals.tooOften);
  world.sendText(address, say(codeText).replace('<code>', world.codes.make(address)));
  return null;
}

function sendToPhone(call: Call, phone: unknown, zone: unknown) {
  if (!/^\d{5,15}$/.test(String(phone))) throw new Refusal(400101, refusals.phone);
  const isMainland = !zone || String(zone) === '86';
  if (isMainland && !/^1\d{10}$/.test(String(phone))) throw new Refusal(400101, refusals.mainland);
  return sendCode(call, { phone: String(phone), zone: String(zone ?? '') });
}

function sendToEmail(call: Call, mail: unknown) {
  if (!/^[^@\s]+@[^@\s]+\.[^@\s]+$/.test(String(mail))) throw new Refusal(400102, refusals.email);
  return sendCode(call, { email: String(mail) });
}

/** Returns the contact if the code sent to it is correct. */
function proven({ world }: Call, contact: Contact, code: unknown): Contact {
  const address = addressOf(contact);
  if (world.codes.isBlocked(address, 'login')) throw new Refusal(400106, refusals.tooOften);
  if (!world.codes.take(address, String(code))) throw new Refusal(400103, refusals.code);
  return contact;
}

function checkFree(customer: Customer, owner: Customer | undefined) {
  if (owner && owner !== customer) throw new Refusal(400104, refusals.taken);
}

/** The simulated messenger puts the account's name into its code. */
function weChatAccount(authCode: unknown) {
  const account = String(authCode).match(/^simulated-([\w-]+)-\d+$/)?.[1];
  if (!account) throw new Refusal(400105, refusals.weChat);
  return account;
}

/** Calling codes for customers without a phone number. */
const zones: Record<Language, string> = {
  'zh-CN': '86',
  'zh-HK': '852',
  'en-US': '65',
  'ja-JP': '81',
};

const newcomer = words('茶友', '茶友', 'Friend ', '茶好き');

/** Default name of a new customer. */
const firstName = ({ say }: Call, { phone, email }: Partial<Contact>) =>
  email ? email.replace(/@.*/, '').slice(0, 11) : `${say(newcomer)}${phone?.slice(-4) ?? ''}`;

function result(world: World, customer: Customer): LoginResult {
  const { is_guest, name, avatar_url, bindEmail, bindPhone } = customer.record;
  const token = world.customers.logIn(customer);
  return {
    ...token,
    guest: is_guest,
    nickName: name,
    avatarUrl: avatar_url,
    bindEmail,
    bindPhone,
  };
}

const contactOf = ({ phone, zone, email }: LoginFields): Contact =>
  phone ? { phone, zone } : { email: String(email) };

function bind(call: MemberCall, contact: Contact, code: unknown) {
  const { customers } = call.world;
  proven(call, contact, code);
  checkFree(call.customer, customers.byContact(contact));
  customers.change(call.customer, contact);
  return null;
}

export default function loginRoutes(routes: Routes) {
  routes.openPost<typeof sendPhoneSMS>(
    '/api/service-member/openapi/vip/user/sms/verifiyCode/send',
    (call) => sendToPhone(call, call.body.mobile, call.body.zone),
  );

  routes.openPost<typeof sendEmailSMS>(
    '/api/service-member/openapi/vip/user/mail/verifiyCode/send',
    (call) => sendToEmail(call, call.body.mail),
  );

  routes.get<typeof getSmsCodeJava>('/api/service-member/vip/user/sms', (call) =>
    sendToPhone(call, call.query.phone, call.query.zone),
  );

  routes.openPost<typeof getLogin_v1>('/api/service-login/openapi/vip/user/login_v1', (call) => {
    const { world, body } = call;
    const { customers } = world;
    if (body.loginType === 'AUTH_USER') {
      const weChat = weChatAccount(body.authCode);
      return result(
        world,
        customers.byWeChat(weChat) ?? customers.add({ uid: 1, name: firstName(call, {}) }, weChat),
      );
    }
    const contact = proven(call, contactOf(body), body.smsCode);
    const zone = contact.phone ? contact.zone : zones[call.language];
    return result(
      world,
      customers.byContact(contact) ??
        customers.add({ ...contact, zone, name: firstName(call, contact) }),
    );
  });

  routes.post<typeof getLogin_v2>('/api/service-login/vip/user/login_v2', (call) => {
    const { world, body, customer } = call;
    const contact = proven(call, contactOf(body), body.smsCode);
    const owner = world.customers.byContact(contact);
    if (!owner) world.customers.change(customer, contact);
    else if (owner !== customer && customer.record.is_guest) {
      if (owner.weChat && owner.weChat !== customer.weChat)
        throw new Refusal(505113, refusals.taken);
      world.customers.join(customer, owner);
    }
    return result(world, owner ?? customer);
  });

  routes.post<typeof replacePhone>('/api/service-member/vip/user/phone/replace-bind', (call) =>
    bind(call, { phone: call.body.phone, zone: call.body.zone }, call.body.smsCode),
  );

  // The request lacks the calling code, so it is taken from the number that the code was sent to.
  routes.post<typeof bindPoneJava>('/api/service-member/vip/user/phone/bind/sms', (call) => {
    const { phone, smsCode } = call.body;
    return bind(call, { phone, zone: call.world.codes.zoneOf(phone) }, smsCode);
  });

  routes.post<typeof replaceEmail>('/api/service-member/vip/user/email/replace-bind', (call) =>
    bind(call, { email: call.body.email }, call.body.code),
  );

  routes.post<typeof bindEmailApi>('/api/service-member/vip/user/app/update/bind-email', (call) =>
    bind(call, { email: call.body.email }, call.body.smsCode),
  );

  routes.post<typeof bindWechat>(
    '/api/service-member/vip/user/app/update/bind-wechat',
    ({ world, customer, body }) => {
      const weChat = weChatAccount(body.authCode);
      checkFree(customer, world.customers.byWeChat(weChat));
      customer.weChat = weChat;
      customer.record.uid = 1;
      return null;
    },
  );

  routes.post<typeof unbindAccount>('/api/service-member/vip/user/unbind', ({ customer }) => {
    customer.weChat = undefined;
    customer.record.uid = 0;
    return null;
  });
}
