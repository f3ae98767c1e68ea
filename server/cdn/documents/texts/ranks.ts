/*
 * Holds the explanation of levels and the feedback page as structured data per language, with no
 * markup to parse. The ranges in the level table come from starLimits: levels() pairs them with
 * translated names, and table() turns the pairs into heading and body cells. This happens once,
 * when the module loads, so later changes to the limits wouldn't show in the table. Both exports
 * are typed by Language, so the compiler reports a language that has no entry.
 */
import type { RankSection, WantTalk } from '#/api/records/document';
import { starLimits } from '../../../world/levels';
import type { Language } from '../../texts';

/**
 * Puts the heading in front of the rows, so that index 0 marks the "th" cells and the rest become
 * "td". The pair types hold each row to two columns. Cells carry their kind under "type", while
 * FAQ cells use "class", so the two can't be exchanged.
 */
const table = (heading: [string, string], rows: [string, string][]): RankSection['dataTable'] =>
  [heading, ...rows].map((row, index) =>
    row.map((val) => ({ type: index === 0 ? ('th' as const) : ('td' as const), val })),
  );

/**
 * Names are matched to starLimits by position, so they must come lowest first and be as many as
 * the limits. One name too many would read "undefined+", and one too few would leave the last with
 * a closed range.
 */
const levels = (...names: string[]) =>
  names.map((name, index): [string, string] => {
    // The lower limit of the next level, or undefined for the last one, which has no upper end.
    const next = starLimits[index + 1];
    // With limits of 100 and 300 in a row, the first level reads "100–299" and the second starts
    // at 300. Subtracting 1 keeps the ranges from overlapping and relies on whole numbers. A next
    // limit of 0 would count as none.
    return [name, `${starLimits[index]}${next ? `–${next - 1}` : '+'}`];
  });

/**
 * Each language has a section for the general levels, without a table, and one for the paid
 * membership, with it. Only the ranges are computed. Lv30, the 30 days and the rate of 1 per yuan
 * are plain text here and repeat what membership.ts says.
 */
export const ranks: Record<Language, RankSection[]> = {
  'zh-CN': [
    {
      title: '会员等级',
      titleTip: '登录即成为会员，等级从Lv1到Lv30',
      pointList: [
        '在中国内地门店实付每满1元，累积1点经验值，付款后到账。',
        '经验值达到要求后，等级自动提升。',
        '订单退款后，相应的经验值会扣回，等级可能随之调整。',
      ],
    },
    {
      title: 'Nebbix等级',
      titleTip: '开通Nebbix后，另外累积Nebbix经验值',
      dataTable: table(
        ['等级', 'Nebbix经验值'],
        levels('白银', '黄金', '铂金', '钻石', '黑金', '黑钻'),
      ),
      pointList: [
        'Nebbix会员获得的经验值翻倍。',
        '升级后，升级福利会发放到您的账户。',
        '会员到期后，等级保留30天。',
      ],
    },
  ],
  'zh-HK': [
    {
      title: '會員等級',
      titleTip: '登入即成為會員，等級由Lv1至Lv30',
      pointList: [
        '在中國內地店舖實付每滿1元，可累積1點經驗值，付款後存入帳戶。',
        '經驗值達到要求後，等級會自動提升。',
        '訂單退款後，相應的經驗值會扣除，等級或會隨之調整。',
      ],
    },
    {
      title: 'Nebbix等級',
      titleTip: '開通Nebbix後，另外累積Nebbix經驗值',
      dataTable: table(
        ['等級', 'Nebbix經驗值'],
        levels('白銀', '黃金', '鉑金', '鑽石', '黑金', '黑鑽'),
      ),
      pointList: [
        'Nebbix會員可獲雙倍經驗值。',
        '升級後，升級福利會存入您的帳戶。',
        '會員資格到期後，等級會保留30天。',
      ],
    },
  ],
  'en-US': [
    {
      title: 'Member levels',
      titleTip: "Log in and you're a member. Levels run from Lv1 to Lv30",
      pointList: [
        "Every yuan you pay in mainland China earns 1 experience, as soon as you've paid.",
        'You move up automatically when you have enough.',
        'If we refund an order, we take its experience back. Your level may change.',
      ],
    },
    {
      title: 'Nebbix levels',
      titleTip: 'With Nebbix you earn Nebbix experience as well',
      dataTable: table(
        ['Level', 'Nebbix experience'],
        levels('Silver', 'Gold', 'Platinum', 'Diamond', 'Black Gold', 'Black Diamond'),
      ),
      pointList: [
        'Nebbix members earn twice the experience.',
        'When you reach a new level, we add its gifts to your account.',
        'If your membership ends, we keep your level for 30 days.',
      ],
    },
  ],
  'ja-JP': [
    {
      title: '会員ランク',
      titleTip: 'ログインで会員に。ランクはLv1～Lv30',
      pointList: [
        '中国本土の店舗では、お支払い1元につき経験値が1すぐにたまります。',
        '一定の値に達すると、自動でランクが上がります。',
        '返金の際はその分の経験値を差し引きます。ランクが変わる場合があります。',
      ],
    },
    {
      title: 'Nebbixランク',
      titleTip: 'Nebbixに登録すると、Nebbix経験値もたまります',
      dataTable: table(
        ['ランク', 'Nebbix経験値'],
        levels(
          'シルバー',
          'ゴールド',
          'プラチナ',
          'ダイヤモンド',
          'ブラックゴールド',
          'ブラックダイヤモンド',
        ),
      ),
      pointList: [
        'Nebbix会員は経験値が2倍になります。',
        'ランクが上がると、特典をアカウントにお届けします。',
        '期限が切れても、ランクは30日間保たれます。',
      ],
    },
  ],
};

/**
 * The texts name buttons and pages of the app, such as “Orders” and “Rate order”, so a renamed
 * label has to be changed here as well. They aren't line by line translations: for a problem with
 * a drink, zh-CN sends people to customer service, while the other three point to a refund on the
 * order or a call to the shop.
 */
export const wantTalk: Record<Language, WantTalk> = {
  'zh-CN': {
    title: '有话想说',
    section: [
      {
        title: '您的每句话，我们都会读',
        content:
          '茶底浓了还是淡了，店员贴心还是忙乱，都欢迎告诉我们。您的意见会直接交给门店和产品团队。',
      },
      {
        title: '关于某笔订单',
        content:
          '请在“订单”中打开这笔订单，点击“去评价”。饮品有问题的，请联系客服，我们会尽快处理。',
      },
      {
        title: '关于新品和门店',
        content: '想喝什么，想在哪里见到我们，都可以在“我的”页面联系客服留言。',
      },
    ],
  },
  'zh-HK': {
    title: '有話想說',
    section: [
      {
        title: '您的每句話，我們都會細讀',
        content:
          '茶底太濃還是太淡，職員貼心還是忙亂，都歡迎告訴我們。您的意見會直接交給店舖和產品團隊。',
      },
      {
        title: '關於某張訂單',
        content:
          '請在「訂單」打開該訂單，點按「給予評價」。如飲品有問題，可在訂單申請退款，或致電店舖。',
      },
      {
        title: '關於新品和店舖',
        content: '想喝甚麼，想在哪裏見到我們，都可以在評價訂單時告訴我們。',
      },
    ],
  },
  'en-US': {
    title: 'Talk to us',
    section: [
      {
        title: 'We read every word',
        content:
          'Was the tea too strong or just right? Was our team kind or rushed? Tell us. Your words go straight to the shop and to the people who create our drinks.',
      },
      {
        title: 'About an order',
        content:
          'Open it under “Orders” and tap “Rate order”. If something is wrong with your drink, ask for a refund there, or call the shop.',
      },
      {
        title: 'About drinks and shops',
        content:
          'What would you like to drink, and where should we open next? Tell us when you rate an order.',
      },
    ],
  },
  'ja-JP': {
    title: 'ご意見をお聞かせください',
    section: [
      {
        title: 'すべてのお声を拝見します',
        content:
          'お茶の濃さはいかがでしたか。スタッフの対応はいかがでしたか。いただいたご意見は、店舗と商品の担当者に直接届きます。',
      },
      {
        title: 'ご注文について',
        content:
          '「注文」からご注文を開き、「評価する」をタップしてください。商品に問題があった場合は、そこから返金を申請するか、店舗にお電話ください。',
      },
      {
        title: '新商品や店舗について',
        content:
          '飲んでみたいドリンクや、出店してほしい場所はありますか。ご注文を評価するときにお聞かせください。',
      },
    ],
  },
};
