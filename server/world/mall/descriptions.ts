import type { Call } from '../../routes';
import { words } from '../../wording';
import { say as wording } from '../menu/words';
import type { Picture } from './catalogue';
import type { Good } from './goods';

interface Teller extends Pick<Call, 'say'> {
  pictureAt: (name: Picture) => string;
}

const care = words(
  '签收后 7 天内可以退货，茶叶和零食开封后除外。',
  '簽收後 7 天內可以退貨，茶葉和零食開封後除外。',
  'You can send it back within 7 days, except for tea and sweets that were opened.',
  'お受け取りから7日以内なら返品できます（開封したお茶とお菓子を除く）。',
);

/** What its page says of a good, as HTML. */
export function describe(good: Good, { say, pictureAt }: Teller) {
  const paragraph = (text: string) =>
    `<p style="margin:12px 16px;font-size:15px;line-height:1.7;color:#555">${text}</p>`;
  return [
    `<img src="${pictureAt(good.picture)}" alt="" style="width:100%;display:block">`,
    paragraph(say(wording(good.about))),
    paragraph(say(care)),
  ].join('');
}
