import { LogReporter } from '#/adapter/logReporter';
import { stores } from '#/store/registry';
import { againRequestOpen, cancelOpenInvoice } from './invoice';
import { getOrderStatus, mallConfirmReceipt, postCancelOrder } from './order';
import { setWebOauthCode } from './party';
import { postAgainOrderPayment } from './payment';
import { postMallCancelRefund } from './refund';
import { getSmsCodeJava } from './user';

const { user } = stores;

afterEach(() => {
  jest.restoreAllMocks();
  user.setToken({ token: '', expired_at: '' });
});

test.each<[what: string, ask: () => Promise<unknown>, times: number]>([
  ['a query is sent again', () => getOrderStatus('N1'), 2],
  ['an order is cancelled once', () => postCancelOrder({ orderNo: 'N1', reason: '' }), 1],
  ['a payment is reopened once', () => postAgainOrderPayment('N1'), 1],
  ['a parcel is confirmed once', () => mallConfirmReceipt('N1'), 1],
  ['a refund is withdrawn once', () => postMallCancelRefund('R1'), 1],
  ['an invoice is reissued once', () => againRequestOpen('I1'), 1],
  ['an invoice is cancelled once', () => cancelOpenInvoice({ invoiceOrderId: '1' }), 1],
  ['the messenger’s code is used once', () => setWebOauthCode('C1'), 1],
  [
    'a text message is sent once',
    () => getSmsCodeJava({ phone: '13800000001', zone: '86', phoneHasError: true }),
    1,
  ],
])('when the session changes during the call, %s', async (_, ask, times) => {
  user.setToken({ token: 'T', expired_at: '' });
  // The response doesn't fit every call, which would be reported by another request.
  jest.spyOn(LogReporter, 'api').mockResolvedValue(undefined);
  const sent = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    user.setToken({ token: 'U', expired_at: '' });
    return new Response('{"code":0,"data":{"auth_url":"/"}}');
  });
  await ask();
  expect(sent).toHaveBeenCalledTimes(times);
});
