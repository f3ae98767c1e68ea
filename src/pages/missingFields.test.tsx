import { everyPage } from '#/testing/everyPage';
import { standIn } from '#/testing/setup';
import { answersTo, errors, settle, visit } from '#/testing/visits';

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
  [/\/closest\/|member-mall\/menu$|addresses-takeaway$|company\/list$/, 'id'],
  [/vip\/message$|member-score$|unused-page$/, 'id'],
  [/shop\/\d+\/combo\//, 'partitions'],
  [/selectShopAppiontemtTimeDetail$/, 'appointmentDay'],
  [/cupTemplateList$/, 'cupStickersId'],
  [/spell\/detail\//, 'uniqueId'],
  [/orderLists$|teaOrderList$/, 'no'],
  [/mart\/order\/detail$/, 'orderInfo'],
  [/user\/card\/code$/, 'code', 'img'],
  [/skin\/list\//, 'skinNo'],
  [/card.purchased-(detail|list)$/, 'cardNo'],
  [/account-change-record$/, 'data'],
  [/app\/agreement\//, 'type', 'path'],
  [/recommend\/list$|item_list$/, 'itemNo'],
  [/activity\/products\/list$/, 'productId'],
  [/config\/home_page$/, 'homeConfig'],
  // Products can't be sold without a price, or chosen without a name.
  [/member-card\/menu$/, 'price', 'saleAmount'],
  [/wallet\/account\/card-list$/, 'skuId', 'chargeAmount'],
  [/mall_product\/product/, 'id', 'score', 'mall_type'],
  [/item_detail$/, 'wxItem', 'itemNo', 'skuId', 'salePrice', 'skuInfoNames', 'valId'],
  // Documents
  [/\/json\//, 'data', 'code', 'section', 'listArr', 'values'],
];
const isNeeded = ({ path, field }: Missing) =>
  needed.some(([call, ...fields]) => call.test(path) && fields.includes(field));

/** Texts that pages show in place of missing content. */
const failures = /^(Reload|Try again)$|went wrong/;

interface Missing {
  path: string;
  data: unknown;
  field: string;
}

test.each(everyPage)('$path shows the rest if a field is missing', async (page) => {
  const known = { ...(await settle()), ...page.params };
  const { switches } = standIn();
  const usual = await answersTo(page.path, known);
  const answers = [...usual].map(([path, data]) => ({ path, data, fields: fieldsIn(data) }));
  const failuresIn = (texts: string[]) => texts.filter((text) => failures.test(text));
  const usualFailures = failuresIn(await visit(page.path, known)).length;

  const faultsWithout = async (missing: Missing[]) => {
    switches.reset();
    for (const { path, data, field } of missing) {
      const answer = { data: without(field, data), times: Number.POSITIVE_INFINITY };
      switches.answer({ path, code: 0, ...answer });
    }
    const texts = await visit(page.path, known);
    const senseless = texts.filter((text) => /\b(undefined|null|NaN)\b/.test(text));
    const failed = missing.every(isNeeded) ? [] : failuresIn(texts).slice(usualFailures);
    const thrown = errors.splice(0).map(({ stack }) => stack?.slice(0, 300));
    return [...senseless, ...failed, ...thrown];
  };

  const faults: string[] = [];
  // Removes one field of each response at a time. If that causes a fault, removes them one by one.
  const most = Math.max(0, ...answers.map(({ fields }) => fields.length));
  for (let place = 0; place < most; place += 1) {
    const missing = answers.flatMap(({ path, data, fields }) => {
      const field = fields[place];
      return field ? { path, data, field } : [];
    });
    if (!(await faultsWithout(missing)).length) continue;
    for (const one of missing) {
      const found = await faultsWithout([one]);
      if (found.length) faults.push([`${one.path} ${one.field}`, ...found].join('\n'));
    }
  }
  expect(faults).toEqual([]);
});
