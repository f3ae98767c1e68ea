import {
  deleteCreditCard,
  fetchCreditCards,
  fetchFirstDataPaySign,
  fetchWireCardSign,
  getFirstDataCardList,
} from '#/api/payment';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';

const one = { requestedAmount: '1', saveCardInfoFlag: 1 } as const;

test('a card is saved with its first payment, pays only its owner’s orders, and can be deleted', async () => {
  const { id: userId } = signIn().record;
  const { payments } = standIn().world;
  payments.keepsBills((no) => (no === 'N1' ? { orderNo: no, amount: 35, currency: 2 } : undefined));
  const cards = async () => (await fetchCreditCards({ userId, currency: 'HKD' })).data ?? [];

  const { data } = await fetchWireCardSign({
    ...one,
    transactionType: 'authorization',
    requestedAmountCurrency: 'HKD',
    userId,
  });
  expect(await cards()).toEqual([]);
  payments.notice(data?.requestId ?? '', 'paid');
  const [card] = await cards();
  expect(card?.maskedAccountNumber).toMatch(/^\d\*+\d{4}$/);

  const buy = (requestedAmount: string) =>
    fetchWireCardSign({
      requestedAmount,
      transactionType: 'purchase',
      requestedAmountCurrency: 'HKD',
      saveCardInfoFlag: 0,
      userId,
      orderId: 'N1',
      tokenId: card?.tokenId,
    });
  const codes = [await buy('35.00'), await buy('34')].map(({ code }) => code);
  expect(codes).toEqual([0, 2827]);

  signIn({ phone: '13800000002' });
  expect(await cards()).toEqual([]);
  expect((await buy('35')).code).toBe(1163);
  expect((await deleteCreditCard({ cardId: card?.cardId ?? '' })).code).toBe(1163);
});

test('Singapore’s cards are listed separately', async () => {
  const { id: userId } = signIn().record;
  const { data } = await fetchFirstDataPaySign({
    ...one,
    requestedAmountCurrency: 'SGD',
    transactionType: 2,
  });
  standIn().world.payments.notice(data?.requestId ?? '', 'paid', '5555444433332222');
  const [card, ...others] = (await getFirstDataCardList('SGD')).data ?? [];
  expect(card?.maskedAccountNumber).toMatch(/^5\*+2222$/);
  expect([others, (await fetchCreditCards({ userId, currency: 'SGD' })).data]).toEqual([[], []]);
  expect((await deleteCreditCard({ cardId: card?.cardId ?? '' })).code).toBe(0);
  expect((await getFirstDataCardList('SGD')).data).toEqual([]);
});
