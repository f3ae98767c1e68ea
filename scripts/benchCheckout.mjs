const rounds = 5;

/** A fast connection with a latency of 50 ms. */
const quickLine = { offline: false, latency: 50, downloadThroughput: -1, uploadThroughput: -1 };

const button = (page, name) => page.getByRole('button', { name, exact: true }).last();

async function logIn(page, address, phone) {
  await page.getByRole('tab', { name: '我的' }).click();
  await button(page, '登录').click();
  await button(page, '手机号或邮箱登录').click();
  await page.getByRole('textbox', { name: '请输入手机号' }).fill(phone);
  await button(page, '下一步').click();
  const field = page.getByRole('textbox', { name: '输入验证码' });
  await field.waitFor();
  const messages = await (await fetch(`${address}/control/messages`)).json();
  await field.fill(messages.findLast(({ to }) => to.endsWith(phone)).text.match(/\d{6}/)[0]);
  await field.waitFor({ state: 'detached' });
  // After the login, the app returns to the page that asked for it.
  await page.waitForURL('**/pages/my/index');
  await page.waitForTimeout(500);
}

/** Milliseconds from the tap on "settle up" to the first frame with the order's total. */
async function untilTotal(page) {
  await page.evaluate(() => {
    const hasTotal = () =>
      [...document.querySelectorAll('button')].some(
        (element) => element.textContent === '付款' && element.getBoundingClientRect().width > 0,
      );
    globalThis.total = new Promise((resolve) => {
      const tapped = ({ timeStamp }) => {
        const look = () =>
          hasTotal()
            ? setTimeout(() => resolve(performance.now() - timeStamp))
            : requestAnimationFrame(look);
        requestAnimationFrame(look);
      };
      addEventListener('click', tapped, { capture: true, once: true });
    });
  });
  await button(page, '去结算').click();
  return page.evaluate(() => globalThis.total);
}

/** Measures how long a member with a full bag waits for the checkout. */
export async function measureCheckout({ address, newPhone, median }) {
  console.log('Measuring: the checkout');
  const page = await newPhone();
  const line = await page.context().newCDPSession(page);
  await line.send('Network.enable');
  await line.send('Network.emulateNetworkConditions', quickLine);
  await page.goto(address);
  await logIn(page, address, '13700000300');
  await page.goto(`${address}/pages/index/index`);
  await page.getByRole('tab', { name: '现烤与甜品' }).click();
  await page.getByRole('button', { name: /^加一/ }).first().click();

  const taken = [];
  for (let round = 0; round < rounds; round += 1) {
    await page.waitForTimeout(1000);
    taken.push(await untilTotal(page));
    await page.goBack();
  }
  await page.close();
  return {
    'Tap on "settle up" to the first total': { value: taken[0], unit: 'ms' },
    'The same again': { value: median(taken.slice(1)), unit: 'ms' },
  };
}
