import type { Page } from 'playwright-core';
import { requestType } from '#/api/records/invoice';
import { innerPages, routes, routesWithoutPage } from '#/config/routes';
import { splitAddress, url } from '#/framework/address';
import { button, buyMug, control, openAsMember, openLink, putMug, toldTo } from './app';
import { prepareAxe, unreachableOn, violationsOf } from './axe';

/** Colours that may have little contrast, some only on a certain background, with the reason. */
const meant: Record<string, string> = {
  '#dba871': 'the brand’s gold, of amounts and of words that lead on',
  '#bfbdbc': 'a tab that isn’t in view, and what can’t be chosen',
  '#c2c2c2': 'what is still to be chosen in a form',
  '#5aa540': 'green, of what a shop offers now',
  '#ffffff on #f66767': 'the ribbon of an offer in the menu',
};

/** Drawings whose sides are cut off. That may happen to photos, and to pictures behind a text. */
const cutDrawings = (page: Page) =>
  page.evaluate(() =>
    [...document.images]
      .filter((image) => {
        const { objectFit, position } = getComputedStyle(image);
        const { naturalWidth, naturalHeight, clientWidth, clientHeight, src } = image;
        const isDrawing = clientWidth > 40 && !/scene|_bg|wallet_icon/.test(src);
        const change = (naturalWidth / naturalHeight) * (clientHeight / clientWidth);
        const isCut = objectFit === 'cover' && Math.abs(change - 1) > 0.05;
        return isDrawing && position !== 'absolute' && isCut;
      })
      .map(({ src }) => `${src} is cut off`),
  );

/** Pictures with fewer pixels than good screens show. */
const blurredPictures = (page: Page) =>
  page.evaluate(() =>
    [...document.images]
      .filter(({ naturalWidth, naturalHeight, clientWidth, clientHeight }) => {
        const pixels = Math.max(naturalWidth / clientWidth, naturalHeight / clientHeight);
        return pixels > 0 && pixels < 1.4;
      })
      .map(({ src }) => `${src} is blurred`),
  );

/** Texts that are too pale or too small, cut or blurred pictures, and elements that screen readers or keys can't use. */
async function faultsOf(page: Page): Promise<string[]> {
  const faults = (await violationsOf(page)).flatMap(({ id, html, any }) => {
    const { fgColor, bgColor, contrastRatio } = any[0]?.data ?? {};
    if (!contrastRatio) return `${id}: ${html.slice(0, 160)}`;
    const text = html.replace(/<[^>]+>/g, '').slice(0, 40);
    const colors = `${fgColor} on ${bgColor}`;
    return fgColor in meant || colors in meant ? [] : `"${text}": ${colors} has ${contrastRatio}`;
  });
  const texts = await page.getByText(/./).evaluateAll((elements) =>
    elements
      .filter((element) => element.checkVisibility())
      .map((element) => ({
        text: element.textContent,
        size: Number.parseFloat(getComputedStyle(element).fontSize),
      })),
  );
  const small = texts
    .filter(({ size }) => size < 9)
    .map(({ text, size }) => `"${text}" has ${size} points`);
  return [
    ...new Set([
      ...faults,
      ...(await unreachableOn(page)),
      ...small,
      ...(await cutDrawings(page)),
      ...(await blurredPictures(page)),
    ]),
  ];
}

/** Returns a function that waits until all requests of the page are done and nothing on it changes. */
function watch(page: Page) {
  let open = 0;
  const count = (change: number) => () => {
    open += change;
  };
  page.on('request', count(1));
  page.on('requestfinished', count(-1));
  page.on('requestfailed', count(-1));
  const still = () =>
    page.evaluate(
      () =>
        new Promise<void>((resolve) => {
          const wait = () => setTimeout(resolve, 120);
          let timer = wait();
          const observer = new MutationObserver(() => {
            clearTimeout(timer);
            timer = wait();
          });
          observer.observe(document, { subtree: true, childList: true, attributes: true });
        }),
    );
  return async () => {
    do await still();
    while (open > 0);
  };
}

/** Applies for an invoice and lets it fail, because a failed one shows the most details. */
async function invoiceOf(page: Page, orderNo: string): Promise<string> {
  await toldTo(page, '/api/service-order/vip/invoice/apply', {
    invoiceOrderType: requestType.teaOrder,
    orderNumbers: [orderNo],
    invoiceTitle: '李梅',
    userTakeEmail: 'lin@work.example',
  });
  const { records } = await toldTo(page, '/api/service-order/vip/invoice/history');
  const no = records[0].invoiceOrderNo;
  await control(`invoices/${no}`, { state: 'failed', reason: 'email' });
  return no;
}

/** Gives the member orders, coupons and cards. Returns the addresses of pages that show one of them. */
async function settle(page: Page, phone: string) {
  const mallOrder = await buyMug(page, phone);
  await control(`orders/${mallOrder}`, { state: 'ACCEPTANCE' });
  await openLink(page, '/pages/index/index?shopId=1');
  await putMug(page);
  await button(page, /^拼单/).click();
  await button(page, '发起拼单').click();
  await page.waitForURL(/party\/party\?no=/);
  const party = new URL(page.url()).searchParams.get('no');

  await control('orders/many', { phone, count: 12 });
  await control('wallets', { phone, gift: 60, password: '135790' });
  const coupon = await (await control('coupons', { phone, kind: 'welcome' })).json();
  const gift = await (await control('exchanges', { phone })).json();
  const { cardNo } = await (await control('gift-cards', { phone, picture: 'love' })).json();
  const sale = await (await control('flash-sales', { kind: 'cards' })).json();
  const { records } = await toldTo(page, '/api/service-order/vip/order/orderHistoryLists');
  const [{ id, no, shop }] = records;
  const invoice = await invoiceOf(page, no);
  const rated = { orderId: id, shopId: shop.id, shopName: shop.name };
  return [
    routes.settlement,
    url(routes.couponDetail, { id: coupon.id }),
    url(routes.teaOrderDetail, { orderNo: no }),
    url(routes.mallOrderDetail, { orderNo: mallOrder }),
    url(routes.mallLogistics, { id: gift.id }),
    url(routes.refundApply, { orderNo: no, orderId: id, pagefrom: 'ZOLVEA' }),
    url(routes.refundType, { orderNo: mallOrder }),
    url(routes.evaluation, rated),
    url(routes.evaluationDetail, rated),
    url(routes.evaluationSelectMoreGoods, { orderId: id }),
    url(routes.combo, { shop_id: 1, activity_no: 'SA1', combo_meal_no: 'SET1' }),
    url(routes.partyOrder, { no: party }),
    url(routes.modifyForm, { modifyType: 'nick' }),
    url(routes.themePreview, { themeNo: 'T3' }),
    url(routes.landingPage, { id: 16 }),
    url(routes.mallDetail, { id: 507, type: '0' }),
    url(routes.verCode, { type: 'phone', value: phone, mode: 'login' }),
    url(routes.mallFusionCategoryDetail, { categoryId: 31 }),
    url(routes.mallFusionProductList, { queryParam: 'id=12' }),
    url(routes.giftCardDetail, { cardNo }),
    url(routes.giftCardConsumeRecord, { cardNo }),
    url(routes.seckillHome, sale),
    url(routes.invoiceLogDetail, { no: invoice }),
    url(routes.invoiceDetail, { no: invoice }),
    url(routes.batchInvoiceOrder, { companyId: '440300' }),
    url(routes.orderInvoiceList, { type: 'order' }),
    url(routes.mapview, { latitude: 22.5178, longitude: 113.9392, name: shop.name }),
  ];
}

/** Opens an address. Links can't open inner pages, so these are opened by a reload. */
async function open(page: Page, address: string) {
  const { path, query } = splitAddress(address);
  if (!innerPages.includes(path)) return openLink(page, address);
  const step = { pages: [{ path, query, key: address }], trail: [] };
  await page.evaluate((state) => history.replaceState(state, ''), step);
  await page.reload();
}

test('every page can be read, heard and used by keys', async () => {
  const { page, phone } = await openAsMember();
  const known = await settle(page, phone);
  const pathOf = (address: string) => splitAddress(address).path;
  const others = Object.values(routes).filter(
    (route) =>
      !routesWithoutPage.includes(route) && !known.some((other) => pathOf(other) === pathOf(route)),
  );
  const waiting = [...new Set([...known, ...others])];
  const faults: Record<string, string[]> = {};

  const look = async () => {
    const own = await page.context().newPage();
    await prepareAxe(own);
    const isComplete = watch(own);
    // Some pages need the shop that is chosen in the menu.
    await own.goto(new URL(routes.menu, page.url()).href);
    await isComplete();
    for (let address = waiting.shift(); address; address = waiting.shift()) {
      await open(own, address);
      await isComplete();
      const found = await faultsOf(own);
      // Some pages redirect immediately.
      if (found.length) faults[new URL(own.url()).pathname] = found;
    }
  };
  await Promise.all(Array.from({ length: 4 }, look));
  expect(faults).toEqual({});
});
