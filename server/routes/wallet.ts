/*
 * Runs the member's wallet: opening it, its payment password, recharges and the list of movements.
 * The state lives in world.wallets, world.codes and world.recharges; handlers check a request and
 * throw a Refusal before they change anything. A wallet is opened first, then gets a password. A
 * forgotten password takes three calls in order: send-code texts a code, check-code trades it for
 * a ticket, and password-reset takes the ticket with the new password. Some calls need their own
 * error format, which refusing() supplies.
 */
import type { PageOf } from '#/api/records/page';
import type {
  RechargeCards,
  WalletAccount,
  WalletCalls,
  WalletTradeRecord,
} from '#/api/records/walletService';
import { pageOf } from '../paging';
import { type Answers, type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { addressOf } from '../world/customers';
import { yuan } from '../world/sums';
import { kinds, type Movement } from '../world/wallets';

const account = '/api/service-account/wallet/account';

/**
 * Looks up the answer type by the call's code, so the handler is checked against the data the app
 * expects.
 */
type Data<Code extends keyof WalletCalls> = Answers<WalletCalls[Code]['data']>;

const refusals = {
  open: words(
    '您已开通钱包',
    '您已開通錢包',
    'You already have a wallet',
    'ウォレットはすでにご利用中です',
  ),
  owner: words(
    '账户信息有误，请重新登录',
    '帳戶資料有誤，請重新登入',
    "This isn't your account. Please log in again",
    'アカウントを確認できません。もう一度ログインしてください',
  ),
  closed: words(
    '请先开通钱包',
    '請先開通錢包',
    'Please open a wallet first',
    '先にウォレットのご利用を開始してください',
  ),
  hasPassword: words(
    '钱包已有支付密码，忘记时可在钱包首页重置',
    '錢包已有付款密碼，如忘記可在錢包首頁重設',
    'Your wallet already has a password. You can reset it in your wallet',
    '支払いパスワードは設定済みです。お忘れの場合はウォレットから再設定できます',
  ),
  digits: words(
    '支付密码为6位数字',
    '付款密碼為6位數字',
    'The password has 6 digits',
    'パスワードは6桁の数字です',
  ),
  phone: words(
    '请先绑定手机号',
    '請先綁定手機號碼',
    'Please add your phone number first',
    '先に電話番号を登録してください',
  ),
  tooOften: words(
    '操作过于频繁，请10分钟后再试',
    '操作過於頻繁，請10分鐘後再試',
    'Too many tries. Please try again in 10 minutes',
    '操作回数が多すぎます。10分後にもう一度お試しください',
  ),
  code: words(
    '验证码不正确或已过期',
    '驗證碼不正確或已過期',
    'That code is wrong or too old',
    '認証コードが正しくないか、期限切れです',
  ),
  ticket: words(
    '操作已超时，请重新获取验证码',
    '操作已逾時，請重新取得驗證碼',
    'That took too long. Please ask for a new code',
    '時間切れです。認証コードをもう一度取得してください',
  ),
};

const codeText = words(
  '【Zolvea】您正在重置钱包支付密码，验证码：<code>，5分钟内有效，请勿告诉他人。',
  '【Zolvea】您正在重設錢包付款密碼，驗證碼：<code>，5分鐘內有效，請勿告訴他人。',
  'Zolvea: your code to reset the wallet password is <code>. It works for 5 minutes. Don’t share it with anyone.',
  '【Zolvea】ウォレットのパスワード再設定の認証コード：<code>（5分間有効）。ほかの人に教えないでください。',
);

/**
 * A missing phone would turn into the text "null" here, which is why send-code checks for a phone
 * before it calls this.
 */
const phoneOf = ({ customer: { record, zone } }: MemberCall) =>
  addressOf({ phone: String(record.phone), zone });
/** Codes for the wallet are kept apart from those for the login. */
const codesOf = (call: MemberCall) => `wallet ${phoneOf(call)}`;

/** For calls that report errors in a format of their own. */
const refusing =
  (answer: (call: MemberCall) => unknown, write: (code: number, text: string) => object) =>
  (call: MemberCall) => {
    // The answer must be synchronous: it isn't awaited, so a Refusal from a promise would get past
    // this catch. Errors of other kinds are thrown on, and only Refusals are written in the
    // special format.
    try {
      return answer(call);
    } catch (refusal) {
      if (!(refusal instanceof Refusal)) throw refusal;
      return Response.json(write(refusal.code, call.say(refusal.wording)));
    }
  };

/**
 * Takes text or a number and returns text: 123456 becomes "123456". "12345", letters and a missing
 * value are refused. Callers run it inside the arguments of setPassword, so a bad password throws
 * before the old one is replaced.
 */
function sixDigits(password: unknown) {
  if (!/^\d{6}$/.test(String(password))) throw new Refusal(500020, refusals.digits);
  return String(password);
}

function passwords(routes: Routes) {
  routes.post<Data<'hasPayPassword'>>(`${account}/has-pay-password`, ({ world, customer }) => ({
    hasPayPassword: !!world.wallets.of(customer).password,
  }));

  routes.post<Data<'A1.AC003'>>(`${account}/set-password`, ({ world, customer, body }) => {
    const wallet = world.wallets.of(customer);
    // Cash of null marks a wallet that was never opened; 0 is an open, empty one. The strict test
    // keeps the two apart.
    if (wallet.cash === null) throw new Refusal(500021, refusals.closed);
    // Replacing a password goes through update-password or password-reset, which ask for the old
    // one or a ticket.
    if (wallet.password) throw new Refusal(500022, refusals.hasPassword);
    world.wallets.setPassword(customer, sixDigits(body.password));
    return null;
  });

  routes.post<Data<'A1.AC005'>>(`${account}/password-check`, ({ world, customer, body }) => {
    // The result isn't used, so a wrong password is reported only if checkPassword throws.
    world.wallets.checkPassword(customer, String(body.password));
    return null;
  });

  // The old password is checked before the new one is looked at, so a wrong old one is reported
  // first. Kept separate from the route so that refusing() can wrap it.
  const update = ({ world, customer, body }: MemberCall) => {
    world.wallets.checkPassword(customer, String(body.password));
    world.wallets.setPassword(customer, sixDigits(body.newPassword));
    return null;
  };
  // The error text is sent under both errorMsg and msg.
  routes.post<Answers<unknown>>(
    `${account}/update-password`,
    refusing(update, (code, errorMsg) => ({ code, errorMsg, msg: errorMsg, data: null })),
  );

  routes.post<Data<'A1.AC007'>>(`${account}/send-code`, (call) => {
    const { world, customer, body, say } = call;
    // The body names an account of its own, which must be that of the logged-in customer. Number
    // makes "42" and 42 equal.
    if (Number(body.userId) !== customer.record.id) throw new Refusal(500026, refusals.owner);
    if (!customer.record.phone) throw new Refusal(500023, refusals.phone);
    // Tested before make(), so a blocked customer gets no new code and no text message.
    if (world.codes.isBlocked(codesOf(call), 'code')) throw new Refusal(400106, refusals.tooOften);
    const code = world.codes.make(codesOf(call));
    // The wording is chosen first and the mark <code> filled in afterwards. replace() changes only
    // the first match, so each language may hold the mark once.
    world.sendText(phoneOf(call), say(codeText).replace('<code>', code));
    return null;
  });

  routes.post<Data<'A1.AC008'>>(`${account}/check-code`, (call) => {
    const { world, customer, body } = call;
    // Blocking is asked under "login" here and under "code" when sending, so the two are separate
    // questions for the same key.
    if (world.codes.isBlocked(codesOf(call), 'login')) throw new Refusal(400106, refusals.tooOften);
    // The ticket is given only after take() accepts the code. The key must be built just as in
    // send-code, or the code wouldn't be found.
    if (!world.codes.take(codesOf(call), String(body.smsCode)))
      throw new Refusal(400103, refusals.code);
    return { ticket: world.wallets.giveTicket(customer) };
  });

  routes.post<Data<'A1.AC006'>>(`${account}/password-reset`, ({ world, customer, body }) => {
    // The ticket stands in place of the old password. It is tested before the new password, so
    // with both wrong the ticket is reported.
    if (!world.wallets.accepts(customer, String(body.ticket)))
      throw new Refusal(500024, refusals.ticket);
    world.wallets.setPassword(customer, sixDigits(body.password));
    return null;
  });
}

/**
 * The sign goes before the currency mark, so yuan() gets the amount without it: -1500 gives "-￥"
 * and then yuan(1500).
 */
const amountText = ({ amount }: Movement) => `${amount > 0 ? '+' : '-'}￥${yuan(Math.abs(amount))}`;

function money(routes: Routes) {
  routes.post<Answers<RechargeCards>>(`${account}/card-list`, (call) => ({
    list: call.world.recharges.cards(call.origin),
    grey: call.world.recharges.isNewService,
    discountEnjoy: 1,
    shopId: 1,
  }));

  routes.post<Answers<unknown>>(`${account}/recharged-card-list`, (call) => {
    const list = call.world.recharges.bought(call.customer, call.origin);
    // The list stands beside code and msg here, not inside data, so the whole response is written
    // by hand.
    return Response.json({ code: 0, msg: 'success', list });
  });

  const recharge = `/api/service-order/vip/order/wallet/recharge`;
  // The old way of ordering: a responseCode in text form and the payment details as text. Its
  // success code is "0000".
  const orderForMessenger = ({ world, customer, body }: MemberCall) => {
    const ordered = world.recharges.order(customer, body);
    return Response.json({
      responseCode: '0000',
      responseMsg: 'success',
      weChatTnJson: world.recharges.prepayText(ordered),
    });
  };
  routes.post<Answers<unknown>>(recharge, (call) => {
    const { world, customer, body } = call;
    // The new way returns just the order number, and its Refusals go to the server's usual error
    // handler.
    if (world.recharges.isNewService) return { no: world.recharges.order(customer, body).no };
    const write = (code: number, responseMsg: string) => ({
      responseCode: String(code),
      responseMsg,
    });
    // Wrapped here and not around the whole route, since only the old way uses this format. A
    // refusal code such as 500021 is written as "500021".
    return refusing(orderForMessenger, write)(call);
  });

  routes.post<Answers<PageOf<WalletTradeRecord>>>(
    `${account}/trade-record`,
    ({ world, customer, body, say, localTime }) => {
      // Takes the records out and keeps the remaining page fields in place, so they pass through
      // unchanged while each movement is rewritten as text.
      const { records, ...place } = pageOf(
        world.wallets.of(customer).movements,
        body.pageNum,
        body.pageSize,
      );
      return {
        ...place,
        records: records.map((movement) => ({
          transTypeName: say(kinds[movement.kind]),
          transTime: localTime(movement.at),
          orderAmount: amountText(movement),
        })),
      };
    },
  );
}

export default function walletRoutes(routes: Routes) {
  routes.post<Data<'A1.AC001'>>(`${account}/open-account`, ({ world, customer, body }) => {
    if (Number(body.userId) !== customer.record.id) throw new Refusal(500026, refusals.owner);
    const wallet = world.wallets.of(customer);
    // A wallet counts as already open only once it has a password, so someone who stopped before
    // choosing one can call this again.
    if (wallet.password) throw new Refusal(500025, refusals.open);
    if (!customer.record.phone) throw new Refusal(500023, refusals.phone);
    // Fills in 0 only if cash is null or undefined. Repeating the call leaves a balance of 2000 at
    // 2000.
    wallet.cash ??= 0;
    return null;
  });
  // An unopened wallet counts as empty.
  routes.post<Answers<WalletAccount>>(`${account}/detail`, ({ world, customer }) => ({
    balance: world.wallets.of(customer).cash ?? 0,
    accStatus: world.wallets.isLocked(customer) ? 'AS02' : 'AS01',
  }));
  passwords(routes);
  money(routes);

  /** Chooses the new or the old way to order recharges. */
  routes.control('/recharges', ({ world, body: { isNewService } }) => {
    // Read anew by each call, so it applies from the next card list or recharge onwards.
    world.recharges.isNewService = isNewService;
  });
}
