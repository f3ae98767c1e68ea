/*
 * Supplies the texts, colours and pictures with which the app presents the draw. Each text is held
 * in four languages, in the order simplified Chinese, traditional Chinese, English, Japanese, and
 * `say` picks one when a theme or the rules are requested. Nothing here affects who wins or what
 * is paid.
 */
import type { PartyActivityRule, PartyActivityTheme } from '#/api/records/party';
import type { Call } from '../routes';
import { words } from '../wording';

const title = words(
  '免单一起拼',
  '免單一起拼',
  'One of you may drink free',
  'グループで無料チャンス',
);
const once = words(
  '拼单付款后，可以抽一次免单',
  '拼單付款後，可抽一次免單',
  'One draw for every group order, once it is paid',
  'お支払い後に1回抽選できます',
);
const who = words(
  '抽中的人，这一单免费',
  '抽中的人，此單免費',
  'Whoever is drawn has their drinks for free',
  '当選した方のご注文が無料になります',
);
const share = words('告诉朋友', '告訴朋友', 'Tell friends', '友だちに知らせる');
/**
 * Promises a chance and no more, since a draw can end without a winner.
 */
const invitation = words(
  '和朋友一起拼单，有机会抽中免单',
  '與朋友一起拼單，有機會抽中免單',
  'Order with friends, and one of you may drink for free',
  '友だちと注文して、無料チャンスに参加しよう',
);
/**
 * These terms describe what `PartyDraws` does: one draw for each paid order, the winner's share as
 * the amount, and the payer as the one who receives it after pickup. Change both together.
 */
const terms = [
  words(
    '参加活动的门店，每个拼单付款后可抽一次，任何一位成员都可以抽。',
    '於參加活動的店舖，每個拼單付款後可抽一次，任何一位成員均可抽。',
    'At the shops that take part, each paid group order has one draw. Any member can draw.',
    '対象店舗では、お支払い済みのグループ注文ごとに1回、メンバーのどなたでも抽選できます。',
  ),
  words(
    '免单金额是抽中成员在账单中的小计。',
    '免單金額為抽中成員在帳單中的小計。',
    "What is free is the winner's subtotal on the bill.",
    '無料になるのは、当選した方の明細の小計です。',
  ),
  words(
    '取餐后，免单金额按原支付方式退给付款人。',
    '取餐後，免單金額按原付款方式退回付款人。',
    'After pickup, the money goes back to whoever paid, the way they paid.',
    '商品の受け取り後、お支払いをされた方へ、同じお支払い方法で返金します。',
  ),
  words(
    '订单取消或退款后，免单同时取消。',
    '訂單取消或退款後，免單同時取消。',
    'If the order is cancelled or refunded, so is the free share.',
    'ご注文の取り消しや返金があった場合、無料特典も取り消されます。',
  ),
];

/**
 * The theme carries each button's colours as one JSON string, not as an object.
 */
const colors = (content: string, frame: string, padding: string) =>
  JSON.stringify({ content, frame, padding });

/**
 * `cdn` must not end in a slash, because the paths appended to it begin with one.
 */
interface Telling extends Pick<Call, 'say' | 'language'> {
  cdn: string;
}

export const activityTitle = title;

export function drawTheme({ say, language, cdn }: Telling): PartyActivityTheme {
  const picture = (name: string) => `${cdn}/img/party/activity/${name}.png`;
  // Pictures requested this way exist once for each language: "won" becomes "won.", the language
  // and ".png". A new language needs its own set of them.
  const advert = (name: string) => picture(`${name}.${language}`);
  return {
    actId: '1',
    actThemeTitle: say(title),
    actThemeColor: '#9A5B2C',
    actBackgroundColor: '#FBEBD7',
    actMainButtonColor: colors('#FFFFFF', '#A85D28', '#A85D28'),
    actMinorButtonColor: colors('#9A5B2C', '#D9A77C', '#FFFFFF'),
    actUpAdImg: picture('head'),
    actDownAdImg: picture('foot'),
    actNotButtonIcon: advert('draw'),
    actButtonIcon: advert('draw'),
    actFeedbackButtonIcon: advert('draw_pressed'),
    actFirstDesc: say(once),
    actSecondDesc: say(who),
    runningLotteryGif: picture('drawing'),
    lotteryResultHeadGit: picture('result'),
    noWinLotteryGit: picture('nobody'),
    winLotteryGit: advert('won'),
    lookLotteryWayGit: advert('way'),
    alreadySendRedpacketGit: advert('sent'),
    shareButtonDesc: say(share),
    shareDesc: say(invitation),
    shareImg: `${cdn}/img/party/share.png`,
    shareUrl: '/pages/index/index?partyOrder=auto',
  };
}

/**
 * Joins the terms in their order into one string, with "&zv&" between neighbours, so no term may
 * contain that mark itself.
 */
export const drawRule = ({ say }: Pick<Call, 'say'>): PartyActivityRule => ({
  terms: terms.map(say).join('&zv&'),
});
