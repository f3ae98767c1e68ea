import { everyPage } from '#/testing/everyPage';
import { standIn } from '#/testing/setup';
import { answersTo, button, errors, settle, visit } from '#/testing/visits';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

function fieldsIn(answer: unknown): string[] {
  const names = new Set<string>();
  JSON.stringify(answer, (name, part) => {
    // Entries of lists have indexes instead of names.
    if (Number.isNaN(Number(name))) names.add(name);
    return part;
  });
  return [...names];
}

/** The same response with null for one field. */
const without = (field: string, answer: unknown): unknown =>
  JSON.parse(JSON.stringify(answer), (name, part) => (name === field ? null : part));

/**
 * Fields without which a response is useless, because they identify its records or are its content.
 */
const needed: [call: RegExp, ...fields: string[]][] = [
  [/\/closest\/|addresses-takeaway$|company\/list$/, 'id'],
  [/vip\/message$|member-score$|unused-page$|receive-record\/list$|mall\/order\/list$/, 'id'],
  [/shop\/categories$/, 'id', 'name'],
  [/shop\/\d+\/combo\//, 'partitions', 'id', 'no', 'name', 'price'],
  [/selectShopAppiontemtTimeDetail$/, 'appointmentDay', 'timeValue'],
  [/cupTemplateList$/, 'cupStickersId'],
  [/spell\/get\/goods\//, 'products'],
  [/orderLists$|teaOrderList$|invoice\/orders$/, 'no'],
  [/invoice\/history$/, 'invoiceOrderNo'],
  [/mart\/order\/detail$/, 'orderInfo'],
  [/activity\/order\/detail$/, 'mallOrder', 'giftCardOrder'],
  [/order\/item$/, 'orderItemId'],
  [/trade\/details$/, 'detail'],
  [/user\/card\/code$/, 'code', 'img'],
  [/skin\/list\//, 'skinNo'],
  [/skin\/list$/, 'themeNo'],
  [/vip\/task$/, 'taskId', 'type'],
  [/card-purchased-list$|my-card$/, 'cardNo'],
  [/account-change-record$/, 'data', 'transCode'],
  [/app\/agreement\//, 'type', 'path'],
  [/recommend\/list$|item_list$/, 'itemNo'],
  [/activity\/products\/list$/, 'productId'],
  [/config\/home_page$/, 'homeConfig'],
  // Products can't be sold without a price, or chosen without a name.
  [/member-card\/menu$/, 'price', 'saleAmount', 'name'],
  [/member-mall\/menu$/, 'id', 'price'],
  [/wallet\/account\/card-list$/, 'skuId', 'chargeAmount'],
  [/mall_product\/productLst$/, 'id'],
  [/mall_product\/product/, 'score', 'mall_type'],
  [/item_detail$/, 'wxItem', 'skuId', 'salePrice', 'skuInfoNames', 'valId'],
  // Documents
  [/\/json\//, 'data', 'code', 'section', 'listArr', 'values', 'question'],
];

/** Fields that say whether the customer can do something. Their buttons may be gone without them. */
const deciding: typeof needed = [
  [/closest\/shop$/, 'is_enable', 'is_open', 'is_actived'],
  [/shop\/categories$|shop\/\d+\/combo\//, 'is_enable'],
  [/discount\/rules-new$/, 'productId', 'categoryId'],
  [/cupOption$/, 'isOpen', 'bgImage'],
  [/cupTemplateList$/, 'infoBefore'],
  [/spell\/(order\/)?detail\//, 'isMaster', 'shopId', 'createChannel'],
  [/orders\/count$/, 'isActive'],
  [/orderLists$/, 'code', 'order_status'],
  [/mart\/order\/detail$/, 'code', 'status', 'order_status', 'orderReminderStatus'],
  [/mart\/order\/detail$/, 'contact_phone', 'latitude', 'refundBtnShow'],
  [/title\/temp\/get$/, 'taxNumber'],
  [/mall_product\/productDetail\//, 'store'],
  [/mall\/order\/(list|detail)$/, 'mall_type', 'no'],
  [/member\/club$/, 'isStar'],
  [/member-score$/, 'method', 'client', 'orderNo'],
  [/couponLibrary\/detail$/, 'status', 'time_gray'],
  [/card_purchased-detail$/, 'state'],
  [/receive-record\/detail$/, 'remark'],
  [/member-mall\/menu$/, 'left_stock'],
  // An ad of unknown size gets more room, so that the menu renders fewer products below it.
  [/v2\/ads$/, 'image_width', 'image_height'],
];

const isIn = (list: typeof needed, { path, field }: Missing) =>
  list.some(([call, ...fields]) => call.test(path) && fields.includes(field));
const isNeeded = (missing: Missing) => isIn(needed, missing);

/** Lists and records take their buttons with them. */
const mayCostButtons = (missing: Missing) => {
  let isSingle = true;
  JSON.stringify(missing.data, (name, part) => {
    if (name === missing.field && typeof part === 'object' && part) isSingle = false;
    return part;
  });
  return !isSingle || isNeeded(missing) || isIn(deciding, missing);
};

/** Texts that pages show in place of missing content. */
const failures = /^(Reload|Try again)$|went wrong/;

interface Missing {
  path: string;
  data: unknown;
  field: string;
}

/** One field of each response at a time. */
function inTurn(responses: Missing[][]) {
  const most = Math.max(0, ...responses.map((fields) => fields.length));
  return Array.from({ length: most }, (_, place) =>
    responses.flatMap((fields) => fields[place] ?? []),
  );
}

/**
 * Fields that take much of the page with them go separately, because they would hide what others cause. They go last,
 * because the bag may lose a drink that the menu lacks.
 */
function roundsOf(responses: Missing[][]) {
  const those = (isWanted: (one: Missing) => boolean) =>
    inTurn(responses.map((fields) => fields.filter(isWanted)));
  return [
    ...those((one) => !mayCostButtons(one)),
    ...those((one) => mayCostButtons(one) && !isNeeded(one)),
    ...responses.flatMap((fields) => fields.filter(isNeeded)).map((one) => [one]),
  ];
}

test.each(everyPage)('$path shows the rest if a field is missing', async (page) => {
  const known = await settle(page);
  const { switches } = standIn();
  const usual = await answersTo(page.path, known);
  const responses = [...usual].map(([path, data]) =>
    fieldsIn(data).map((field) => ({ path, data, field })),
  );
  const failuresIn = (texts: string[]) => texts.filter((text) => failures.test(text));
  const buttonsIn = (texts: string[]) => texts.filter((text) => text === button).length;
  const usualTexts = await visit(page.path, known);
  let usualButtons = buttonsIn(usualTexts);

  const visitWith = async (changed: Missing[], change: (one: Missing) => unknown) => {
    switches.reset();
    for (const one of changed) {
      const answer = { data: change(one), times: Number.POSITIVE_INFINITY };
      switches.answer({ path: one.path, code: 0, ...answer });
    }
    return visit(page.path, known);
  };

  const faultsWithout = async (missing: Missing[]) => {
    const texts = await visitWith(missing, ({ field, data }) => without(field, data));
    const senseless = texts.filter((text) => /\b(undefined|null|NaN)\b/.test(text));
    const failed = missing.every(isNeeded)
      ? []
      : failuresIn(texts).slice(failuresIn(usualTexts).length);
    const thrown = errors.splice(0).map(({ stack }) => stack?.slice(0, 300));
    const faults = [...senseless, ...failed, ...thrown];
    const buttons = buttonsIn(texts);
    if (buttons >= usualButtons || missing.every(mayCostButtons)) return faults;
    // The page may also have changed since it was last complete.
    usualButtons = buttonsIn(await visitWith(missing, ({ data }) => data));
    return buttons < usualButtons
      ? [...faults, `${buttons} of ${usualButtons} buttons are left`]
      : faults;
  };

  const faults: string[] = [];
  // If a round causes a fault, its fields are removed one by one.
  for (const missing of roundsOf(responses)) {
    if (!(await faultsWithout(missing)).length) continue;
    for (const one of missing) {
      const found = await faultsWithout([one]);
      if (found.length) faults.push([`${one.path} ${one.field}`, ...found].join('\n'));
    }
  }
  expect(faults).toEqual([]);
});
