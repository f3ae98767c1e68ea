import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { getNewestUnSignAgreements, signAgreements } from './agreement';

test('agreements are signed exactly as the server sent them', async () => {
  const customer = signIn();
  const { data } = await getNewestUnSignAgreements('HK');
  expect(data?.[0]?.path).toMatch(/\/pdf\/HK-service\.pdf$/);
  await signAgreements(data);
  expect(standIn().world.signatures.get(customer)).toEqual(data);
});
