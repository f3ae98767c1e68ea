import type { Page } from 'playwright-core';
import type { phone as Phone } from '#/platform/phone';
import {
  button,
  codeSentTo,
  control,
  drinkOnGiftCard,
  kept,
  logIn,
  newPhone,
  openApp,
  openLink,
  ordersOf,
  tapTwice,
} from './app';

declare const phone: typeof Phone;
declare const window: { shared?: string };

/** Opens the list of gift cards as a member who has one that isn't activated. */
async function owner(number: string) {
  const { page, errors } = await openApp();
  await logIn(page, number);
  await control('gift-cards', { phone: number, picture: 'cake', amount: 100 });
  await openLink(page, '/pages/gift_card/my_gift_card/index?acceptTab=1');
  return { page, errors };
}

/** Sends the card with a message. Returns the link that the friend gets. */
async function send(page: Page, words: string) {
  await button(page, '去赠送').click();
  await page.getByRole('textbox', { name: '留下祝福' }).fill(words);
  await tapTwice(button(page, '写好了'));
  await button(page, '送给TA').waitFor();
  // The finished message survives a reload.
  await page.reload();
  await page.getByText(words).waitFor();
  await page.evaluate(() => {
    phone.on('outside', ({ details }) => {
      window.shared = (details as { path?: string })?.path ?? window.shared;
    });
  });
  await tapTwice(button(page, '送给TA'));
  await button(page, '发送').click();
  await page.waitForURL(/my_gift_card/);
  return String(await page.evaluate(() => window.shared));
}

const codeOf = (link: string) =>
  String(new URL(link, 'https://gift.example').searchParams.get('codeKey'));

/** Opens the link as a guest and logs in. Records in `told` which requests contain the code of the gift. */
async function friend(link: string, number: string) {
  const told = new Set<string>();
  const { page, errors } = await openApp(link, {
    prepare: async (phone) =>
      phone.on('request', (request) => {
        const sent = request.url() + request.postData();
        if (sent.includes(codeOf(link))) told.add(new URL(request.url()).pathname);
      }),
  });
  await button(page, '微信登录').click();
  await button(page, '允许').click();
  await page.getByRole('textbox', { name: '请输入手机号' }).fill(number);
  await button(page, '下一步').click();
  const code = page.getByRole('textbox', { name: '输入验证码' });
  await code.waitFor();
  await code.fill(await codeSentTo(`+86 ${number}`));
  await button(page, '立即收下').waitFor();
  return { page, errors, told };
}

const friendsPhone = (number: string, start = '138') => number.replace(/^137/, start);

test('a friend who was a guest a minute ago takes the card, and has a drink', async () => {
  const number = newPhone();
  const { page: sender, errors } = await owner(number);
  const link = await send(sender, '生日快乐，多加一份珍珠');
  await sender.getByText('赠送中').waitFor();
  // The page that sent the card has closed.
  await sender.goBack();
  await sender.waitForURL(/pages\/my\/index/);

  const { page, errors: theirs, told } = await friend(link, friendsPhone(number));
  await page.getByText('生日快乐，多加一份珍珠').waitFor();
  // The response of the server is lost.
  await page.route('**/prepaid-card/receive?*', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await tapTwice(button(page, '立即收下'));
  await page.getByText('收到一张Tessivo ￥100').waitFor();
  await button(page, '立即喝一杯').click();
  await page.waitForURL(/pages\/index\/index/);
  await drinkOnGiftCard(page);
  expect(await ordersOf(page)).toMatchObject([{ status: 'BUYER_PAY' }]);

  const { page: third } = await openApp(link);
  await button(third, '手机号或邮箱登录').waitFor();
  await openLink(sender, link);
  await sender.getByText('好友已领取').waitFor();
  expect(codeOf(link)).toMatch(/^\w{16,}$/);
  for (const what of ['calls', 'logs']) {
    expect(JSON.stringify(await kept(what))).not.toContain(codeOf(link));
  }
  const cards = '/api/service-member/vip/prepaid-card';
  expect([...told]).toEqual([
    '/pages/gift_card/accept_gift_card/index',
    `${cards}/sender-code/detail`,
    `${cards}/receive`,
  ]);
  expect([...errors, ...theirs]).toEqual([]);
});

const arrived = (page: Page) => page.getByRole('heading', { name: /^收到一张/ });
const tooLate = (page: Page) => page.getByText('手慢了， 已被领取');
const withdrawn = (page: Page) => page.getByText('好友已取消赠送');

test('of two friends who tap at once one has the card, and the other reads why not', async () => {
  const number = newPhone();
  const link = await send((await owner(number)).page, '先到先得');
  const friends = [
    await friend(link, friendsPhone(number)),
    await friend(link, friendsPhone(number, '139')),
  ];
  await Promise.all(friends.map(({ page }) => button(page, '立即收下').click()));
  const ends = friends.map(async ({ page }) => {
    await arrived(page).or(tooLate(page)).first().waitFor();
    return arrived(page).isVisible();
  });
  expect((await Promise.all(ends)).toSorted()).toEqual([false, true]);
  expect(friends.flatMap(({ errors }) => errors)).toEqual([]);
});

test('a gift is taken back as long as no friend has it, even if both tap at once', async () => {
  const number = newPhone();
  const { page: sender } = await owner(number);
  const link = await send(sender, '等等');
  const { page, errors } = await friend(link, friendsPhone(number));
  await button(sender, '取消赠送').click();
  const [answer] = await Promise.all([
    sender.getByText(/好友已经领取了这张卡|取消赠送成功/).textContent(),
    arrived(page).or(withdrawn(page)).first().waitFor(),
    button(sender, '确认').click(),
    button(page, '立即收下').click(),
  ]);
  const isBack = answer === '取消赠送成功';
  expect(await arrived(page).isVisible()).toBe(!isBack);
  await button(sender, '去赠送').waitFor({ state: isBack ? 'visible' : 'hidden' });

  await control('gift-cards', { phone: number, picture: 'love', amount: 200 });
  await openLink(sender, '/pages/gift_card/my_gift_card/index?acceptTab=1');
  const next = await send(sender, '再来一次');
  await button(sender, '取消赠送').click();
  await button(sender, '确认').click();
  await button(sender, '去赠送').first().waitFor();
  await openLink(page, next);
  await button(page, '立即收下').click();
  await withdrawn(page).waitFor();
  await openLink(sender, next);
  await button(sender, '再次赠送').click();
  await sender.getByRole('textbox', { name: '留下祝福' }).waitFor();
  expect(errors).toEqual([]);
});
