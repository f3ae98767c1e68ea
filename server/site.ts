import type { Language } from './cdn/texts';
import { words } from './wording';

const motto = words(
  '好茶，现做，按你喜欢的样子。',
  '好茶，即叫即做，隨你喜歡。',
  'Good tea, made fresh, just the way you like it.',
  'おいしいお茶を、つくりたてで、お好みのままに。',
);

const chat = words('在线客服', '線上客服', 'Contact us', 'お問い合わせ');
const chatPlace = words(
  '这里会打开客服聊天。',
  '這裏會開啟客服對話。',
  'The chat with our team opens here.',
  'ここでスタッフとのチャットが開きます。',
);

const page = (language: Language, title: string, text: string) => `<!DOCTYPE html>
<html lang="${language}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Zolvea</title>
<style>
  body { margin: 0; font: 16px/1.7 -apple-system, "PingFang SC", "Noto Sans CJK SC", sans-serif; color: #343434; background: #F7F3EE; }
  img { display: block; width: 100%; }
  main { padding: 28px 24px 48px; }
  h1 { margin: 0 0 8px; font-size: 24px; }
  p { margin: 0; color: #777; }
</style>
<img src="/zlv-static/v1/img/scene/home-hero-1.png" alt="">
<main><h1>${title}</h1><p>${text}</p></main>
</html>`;

/** The chain's web site, as far as the app links to it. */
export const site = (language: Language) => page(language, 'Zolvea', motto[language]);

/** Placeholder for the chat vendor's page. */
export const serviceChat = (language: Language) =>
  page(language, chat[language], chatPlace[language]);

const storeInvoice = words('百货发票', '百貨發票', 'Store invoices', 'グッズの領収書');
const storeInvoicePlace = words(
  '这里会打开百货的开票页面。',
  '這裏會開啟百貨的開票頁面。',
  'The store’s own invoice page opens here.',
  'ここでグッズの領収書のページが開きます。',
);

/** Placeholder for the department store's invoice page. */
export const storeInvoices = (language: Language) =>
  page(language, storeInvoice[language], storeInvoicePlace[language]);
