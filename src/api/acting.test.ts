import '#/app/session';
import { stores } from '#/store/registry';
import { againRequestOpen, cancelOpenInvoice } from './invoice';
import {
  getOrderStatus,
  mallConfirmReceipt,
  postAgainOrderPayment,
  postCancelOrder,
  postMallCancelRefund,
} from './order';
import { setWebOauthCode } from './party';
import { getSmsCodeJava } from './user';

const { user } = stores;

afterEach(() => {
  jest.restoreAllMocks();
  user.setToken({ token: '', expired_at: '' });
});

test.each<[what: string, ask: () => Promise<unknown>, times: number]>([
  ['a question is asked anew', () => getOrderStatus('N1'), 2],
  ['an order is cancelled', () => postCancelOrder({ orderNo: 'N1', reason: '' }), 1],
  ['what is left is opened for payment', () => postAgainOrderPayment('N1'), 1],
  ['a parcel is received', () => mallConfirmReceipt('N1'), 1],
  ['a refund is taken back', () => postMallCancelRefund('R1'), 1],
  ['an invoice is made again', () => againRequestOpen('I1'), 1],
  ['an invoice is cancelled', () => cancelOpenInvoice({ invoiceOrderId: '1' }), 1],
  ['the messenger’s code is used', () => setWebOauthCode('C1'), 1],
  [
    'a text message is sent',
    () => getSmsCodeJava({ phone: '13800000001', zone: '86', phoneHasError: true }),
    1,
  ],
])('where the session changes meanwhile, %s', async (_, ask, times) => {
  user.setToken({ token: 'T', expired_at: '' });
  const sent = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    user.setToken({ token: 'U', expired_at: '' });
    return new Response('{"code":0,"data":{"auth_url":"/"}}');
  });
  await ask();
  expect(sent).toHaveBeenCalledTimes(times);
});
