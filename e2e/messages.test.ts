import { codeSentTo, openApp } from './app';

test('a member reads their messages on a tall screen, where no scrolling asks for the next ones', async () => {
  const { page, errors } = await openApp('/pages/member/message_center/index', { height: 1500 });
  const secondPage = '**/vip/message?current=2**';
  let asked = 0;
  await page.route(secondPage, (route) => {
    asked += 1;
    return route.fulfill({ json: { code: 1, msg: '' } });
  });
  const story = '今年的第一批新茶已经到店。'.repeat(12);
  await page.route('**/vip/message?current=1**', async (route) => {
    const response = await route.fetch();
    const answer = await response.json();
    if (answer.data) answer.data.records[0].content = story;
    await route.fulfill({ response, json: answer });
  });
  await page.getByRole('button', { name: '手机号或邮箱登录' }).click();
  await page.getByRole('textbox', { name: '请输入手机号' }).fill('13712345678');
  await page.getByRole('button', { name: '下一步' }).click();
  await page.getByRole('textbox', { name: '输入验证码' }).waitFor();
  await page.keyboard.type(await codeSentTo('+86 13712345678'));

  // The list doesn't retry by itself while the server is down.
  const again = page.getByRole('button', { name: '重新加载' });
  await again.waitFor();
  await page.waitForTimeout(500);
  expect(asked).toBe(1);
  await page.unroute(secondPage);
  await again.click();
  await page.getByText('没有更多了').waitFor();
  await page.getByRole('button', { name: /^冬日热饮上市/ }).waitFor();

  // The whole message can be scrolled into view.
  const text = page.getByText(story);
  const isCut = await text.evaluate(
    (box) => box.scrollWidth > box.clientWidth || box.scrollHeight > box.clientHeight,
  );
  expect(isCut).toBe(false);
  expect(errors).toEqual([]);
});
