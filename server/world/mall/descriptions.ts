import { colors } from '#/config/colors';
import type { Call } from '../../routes';
import { type Words, say as wording } from '../menu/words';
import type { Picture } from './catalogue';
import { tableOf } from './facts';
import type { Good } from './goods';

interface Teller extends Pick<Call, 'say'> {
  pictureAt: (name: Picture) => string;
}

const headings = {
  facts: ['商品信息', '商品資料', 'Details', '商品情報'],
  returns: ['退货说明', '退貨說明', 'Returns', '返品について'],
} satisfies Record<string, Words>;

const returns: Words[] = [
  [
    '签收后7天内可以退货。',
    '簽收後7天內可以退貨。',
    'You can send it back within 7 days of receiving it.',
    'お受け取りから7日以内なら返品できます。',
  ],
  [
    '在订单里申请退款，我们同意后把商品寄回，再填写物流单号。',
    '在訂單裡申請退款，我們同意後把商品寄回，再填寫物流單號。',
    'Ask for a refund in the order. Once we agree, send the parcel and enter its tracking number.',
    'ご注文から返金を申請し、承認されたら商品を送って送り状番号をご入力ください。',
  ],
];
const opened: Words = [
  '食品和茶叶开封后不能退货。',
  '食品和茶葉開封後不能退貨。',
  "Food and tea can't be returned once opened.",
  '食品とお茶は、開封後の返品ができません。',
];

const styles = `<style>
.good{padding:4px 16px 24px;background:#fff;font:14px/1.7 -apple-system,BlinkMacSystemFont,'PingFang SC','Noto Sans CJK SC',Roboto,Arial,sans-serif;color:${colors.text};overflow-wrap:anywhere}
.good h3{margin:24px 0 8px;font-size:16px;line-height:22px;font-weight:600;color:${colors.ink}}
.good h3:first-of-type{margin-top:0}
.good p{margin:8px 0 16px}
.good img{width:100%;display:block;border-radius:8px}
.good .kinds{display:grid;gap:12px;text-align:center}
.good .kinds img{margin-bottom:4px}
.good table{width:100%;border-collapse:collapse}
.good td{padding:10px 0;border-bottom:1px solid ${colors.line};vertical-align:top;line-height:20px}
.good td:first-child{width:32%;padding-right:12px;color:${colors.quiet}}
.good td:last-child{color:${colors.ink}}
.good ul{margin:0;padding-left:18px}
</style>`;

/** The description on an item's page, as HTML. */
export function describe(good: Good, { say, pictureAt }: Teller) {
  const told = (words: Words) => say(wording(words));
  const kinds = good.choices.flatMap(({ values }) => values).filter(({ picture }) => picture);
  const image = (name: Parameters<typeof pictureAt>[0]) => `<img src="${pictureAt(name)}" alt="">`;
  const pictures = kinds.length
    ? `<div class="kinds" style="grid-template-columns:repeat(${Math.min(kinds.length, 3)},1fr)">${kinds
        .map(({ name, picture = good.picture }) => `<div>${image(picture)}${told(name)}</div>`)
        .join('')}</div>`
    : image(`${good.picture}-2`);
  const table = tableOf(good.facts)
    .map(([name, value]) => `<tr><td>${told(name)}</td><td>${told(value)}</td></tr>`)
    .join('');
  const terms = good.facts.keeps ? [...returns, opened] : returns;
  return `${styles}<div class="good">
<h3>${told(good.subName)}</h3>
<p>${told(good.about)}</p>
${pictures}
<h3>${told(headings.facts)}</h3>
<table>${table}</table>
<h3>${told(headings.returns)}</h3>
<ul>${terms.map((words) => `<li>${told(words)}</li>`).join('')}</ul>
</div>`;
}
