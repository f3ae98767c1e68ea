import { tell } from '#/adapter/feedback';
import { strToObj } from '#/adapter/jsonUtil';
import { session } from '#/adapter/session';
import { commonTexts } from '#/texts/common';
import { type ApiResponse, httpPost, httpQuery, readAs } from './client';
import { type WalletCalls, walletDataIn } from './records/walletService';

/** Operations of the wallet service, by its codes. */
export const WalletFuncode = {
  openAccount: 'A1.AC001',
  detail: 'A1.AC002',
  setPassword: 'A1.AC003',
  updatePassword: 'A1.AC004',
  passwordCheck: 'A1.AC005',
  passwordReset: 'A1.AC006',
  sendCode: 'A1.AC007',
  checkCode: 'A1.AC008',
  recharge: 'A2.YEC005',
  tradeRecord: 'A3.AD002',
  cardList: 'A3.AD003',
  rechargedCardList: 'A3.AD004',
  hasPayPassword: 'hasPayPassword',
} as const satisfies Record<string, keyof WalletCalls>;
export type WalletFuncode = keyof WalletCalls;

/** Some operations send `errorMsg` instead of `msg`. */
type Explained<T = unknown> = ApiResponse<T> & { errorMsg?: string };
export type WalletAnswer<Code extends WalletFuncode = WalletFuncode> = Explained<
  WalletCalls[Code]['data']
>;

export interface WalletRequestParams<Code extends WalletFuncode> {
  funcode: Code;
  /** A record or its JSON text. */
  contentData?: WalletCalls[Code]['body'] | string;
}

const account = '/api/service-account/wallet/account';
const paths: Record<WalletFuncode, string> = {
  'A1.AC001': `${account}/open-account`,
  'A1.AC002': `${account}/detail`,
  'A1.AC003': `${account}/set-password`,
  'A1.AC004': `${account}/update-password`,
  'A1.AC005': `${account}/password-check`,
  'A1.AC006': `${account}/password-reset`,
  'A1.AC007': `${account}/send-code`,
  'A1.AC008': `${account}/check-code`,
  'A2.YEC005': '/api/service-order/vip/order/wallet/recharge',
  'A3.AD002': `${account}/trade-record`,
  'A3.AD003': `${account}/card-list`,
  'A3.AD004': `${account}/recharged-card-list`,
  hasPayPassword: `${account}/has-pay-password`,
};

/** Operations that change nothing. */
const questions: readonly WalletFuncode[] = [
  WalletFuncode.detail,
  WalletFuncode.tradeRecord,
  WalletFuncode.cardList,
  WalletFuncode.rechargedCardList,
  WalletFuncode.hasPayPassword,
];

/** Operations that send their content beside `data`, or instead of it. */
const unwrapped: readonly WalletFuncode[] = [
  WalletFuncode.recharge,
  WalletFuncode.rechargedCardList,
];

/** Undefined for codes that the service doesn't know. */
export function walletApiFilter<Code extends WalletFuncode>(
  funcode: Code,
  body: unknown = {},
): Promise<WalletAnswer<Code>> | undefined {
  if (!Object.hasOwn(paths, funcode)) return undefined;
  const send = questions.includes(funcode) ? httpQuery : httpPost;
  return send(paths[funcode], funcode === 'hasPayPassword' ? {} : body).then((answer) => {
    const data = unwrapped.includes(funcode) ? Object.assign({}, answer, answer.data) : answer.data;
    return readAs(walletDataIn[funcode])({ ...answer, data });
  });
}

/** Calls the wallet service. JSON texts are parsed, to keep passwords out of the log. */
export async function request<Code extends WalletFuncode>({
  funcode,
  contentData,
}: WalletRequestParams<Code>): Promise<{ contentData: WalletAnswer<Code> }> {
  const body = typeof contentData === 'string' ? strToObj(contentData) : contentData;
  const answer = walletApiFilter(funcode, body);
  if (!answer) {
    tell(commonTexts.noAnswer, 2000);
    return Promise.reject(null);
  }
  return { contentData: await answer };
}

/** Like `request`, but returns only the response. */
export const askWallet = async <Code extends WalletFuncode>(
  funcode: Code,
  body?: WalletCalls[Code]['body'],
) => (await request({ funcode, contentData: body })).contentData;

/** Reason of a refusal, as shown to the customer. */
export const refusalOf = ({ errorMsg, message, msg }: Explained) =>
  errorMsg || message || msg || session().commonText('common_request_error');
