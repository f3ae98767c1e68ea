import { openApp } from './app';

test('a customer finds a shop and a drink, has it made their way, and finds it in the bag later', async () => {
  const { page, errors } = await openApp('/pages/index/index');
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const bag = button(/^购物袋/).first();
  await button('海岸公园店').click();
  await button('搜索').click();
  await page.getByRole('searchbox').fill('科技园');
  await button(/^科技园南店 ·/).click();
  await button(/^科技园南店.*去点单/).click();
  // The app asks because the shop is more than a kilometre away.
  await button('确定').click();

  await button('搜索商品').click();
  await page.getByRole('searchbox').fill('布丁');
  await button(/^布丁奶茶 ￥18/).click();
  await page.getByRole('radio', { name: '大杯' }).click();
  await page.getByRole('radio', { name: '半糖' }).click();
  await button('加入购物袋').click();
  await bag.click();
  const sheet = page.getByRole('dialog', { name: '购物袋' });
  await sheet.getByText('大杯700ml，锡兰红茶，半糖').waitFor();
  await sheet.getByRole('button', { name: /^加一/ }).click();
  await page.getByText('￥42').first().waitFor();

  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: '首页' }).click();
  await page.reload();
  await page.getByRole('tab', { name: '点单' }).click();
  await button('科技园南店').waitFor();
  await button('购物袋 ￥42').waitFor();
  await button('去结算').click();
  await button('手机号或邮箱登录').waitFor();
  expect(errors).toEqual([]);
});
