import type { InvoiceHelpGroup } from '#/api/records/invoice';
import type { Language } from '../texts';

type Group = [title: string, ...answers: string[]];

const written: Record<Language, Group[]> = {
  'zh-CN': [
    [
      '哪些订单可以开票？',
      '已完成的饮品订单，以及已收货的百货订单。',
      '礼品卡和会员卡，购买后即可开票。',
      '用礼品卡或钱包余额支付的部分，在购卡或充值时已可开票，不再重复开票。',
    ],
    ['发票多久能收到？', '通常几分钟内发送到您填写的邮箱。', '在「开票记录」中也可以随时查看。'],
    ['邮箱或抬头填错了怎么办？', '在「开票记录」中打开这张发票，按提示修改后重新提交。'],
    ['为什么会有多张发票？', '不同城市的门店属于不同的公司，每家公司各开一张。'],
    ['订单退款后，发票怎么办？', '对应的发票会自动作废。同一张发票上的其他订单会重新开票。'],
    ['申请有期限吗？', '下单后一年内可以申请。'],
  ],
  'zh-HK': [
    [
      '哪些訂單可以開立發票？',
      '已完成的飲品訂單，以及已收貨的百貨訂單。',
      '禮品卡和會員卡，購買後即可開立發票。',
      '以禮品卡或錢包餘額支付的部分，購卡或增值時已可開立發票，不再重複開立。',
    ],
    ['多久可以收到發票？', '通常數分鐘內發送至您填寫的電郵。', '您亦可隨時在「發票記錄」查看。'],
    ['電郵或抬頭填錯了怎麼辦？', '在「發票記錄」打開該發票，按提示更改後重新提交。'],
    ['為甚麼會有多張發票？', '不同城市的店舖屬於不同的公司，每家公司各開立一張。'],
    ['訂單退款後，發票怎麼辦？', '相關發票會自動作廢。同一張發票上的其他訂單會重新開立。'],
    ['申請有期限嗎？', '下單後一年內可以申請。'],
  ],
  'en-US': [
    [
      'Which orders can be invoiced?',
      'Drink orders that are completed, and store orders that have arrived.',
      'Gift cards and memberships, as soon as you have bought them.',
      'There is no second invoice for what you pay with a gift card or your wallet: you can get one when you buy the card or top up.',
    ],
    [
      'When will my invoice come?',
      'Usually within a few minutes, to the email address you enter.',
      'You can also find it in your invoice history at any time.',
    ],
    [
      'What if the address or the name is wrong?',
      'Open the invoice in your invoice history, change what is wrong and send it again.',
    ],
    [
      'Why do I get several invoices?',
      'Shops in different cities belong to different companies, and each makes out its own.',
    ],
    [
      'What happens to the invoice of a refunded order?',
      'It is no longer valid. Other orders on the same invoice get a new one by themselves.',
    ],
    ['Is there a time limit?', 'You can ask for an invoice within a year of your order.'],
  ],
  'ja-JP': [
    [
      'どの注文が対象ですか？',
      '完了したドリンクの注文と、お届け済みのグッズの注文です。',
      'ギフトカードと会員カードは、購入後すぐに申請できます。',
      'ギフトカードやウォレットの残高で支払った分は、カードの購入時やチャージ時に発行できるため、重ねて発行しません。',
    ],
    [
      'いつ届きますか？',
      '通常は数分以内に、入力したメールアドレスに届きます。',
      '発行履歴でもいつでもご覧いただけます。',
    ],
    [
      'アドレスや宛名を間違えたときは？',
      '発行履歴で領収書を開き、内容を変更してもう一度送信してください。',
    ],
    [
      '領収書が複数になるのはなぜですか？',
      '都市ごとに店舗の運営会社が異なり、会社ごとに発行するためです。',
    ],
    [
      '注文が返金されたら、領収書はどうなりますか？',
      '自動的に無効になります。同じ領収書のほかの注文には、新しい領収書を発行します。',
    ],
    ['申請に期限はありますか？', '注文から1年以内に申請できます。'],
  ],
};

export const invoiceHelp = (language: Language): InvoiceHelpGroup[] =>
  written[language].map(([title, ...answers]) => ({
    title,
    list: answers.map((content, index) => ({ key: index + 1, content, details: [] })),
  }));
