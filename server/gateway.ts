import { type Context, Hono } from 'hono';
import { languageOf, words } from './wording';
import type { Trade } from './world/payments';
import type { World } from './world/world';

const texts = {
  title: words('银行卡付款', '銀行卡付款', 'Pay by card', 'カードでお支払い'),
  number: words('卡号', '卡號', 'Card number', 'カード番号'),
  expiry: words('有效期（月/年）', '有效期（月/年）', 'Expiry (MM/YY)', '有効期限（月/年）'),
  code: words('安全码', '安全碼', 'Security code', 'セキュリティコード'),
  saved: words('使用已保存的银行卡', '使用已儲存的銀行卡', 'Your saved card', '登録済みのカード'),
  pay: words('确认付款', '確認付款', 'Pay', '支払う'),
  over: words(
    '这笔付款已结束',
    '這筆付款已結束',
    'This payment is over',
    'このお支払いは終了しました',
  ),
  back: words(
    '正在返回Zolvea…',
    '正在返回Zolvea…',
    'Taking you back to Zolvea…',
    'Zolveaに戻ります…',
  ),
  hint: words(
    '模拟网关：任意卡号均可，以0002结尾的会被拒绝',
    '模擬網關：任何卡號均可，以0002結尾的會被拒絕',
    'A gateway for trying out: any number pays, one that ends in 0002 is declined',
    'お試し用の決済画面です。どの番号でも支払えます。末尾が0002の番号は拒否されます',
  ),
};

/** Indexed by the currency number of a shop's record. */
const currencies = ['', 'CNY', 'HKD', 'MOP', 'SGD', 'TWD', 'JPY'];

const sum = ({ amount, currency }: Trade, language: string) =>
  Number(amount).toLocaleString(language, {
    style: 'currency',
    currency: currencies[currency] || 'CNY',
  });

const page = (context: Context, title: string, body: string) =>
  context.html(`<!DOCTYPE html>
<html lang="${languageOf(context)}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0; padding: 28px 20px; font: 15px/1.5 -apple-system, "PingFang SC", "Noto Sans CJK SC", sans-serif; color: #22303C; background: #F3F6F9; }
  h1 { margin: 0 0 4px; font-size: 17px; }
  strong { display: block; margin-bottom: 20px; font-size: 34px; }
  label { display: block; margin-bottom: 14px; color: #5B6B79; }
  input { box-sizing: border-box; width: 100%; height: 46px; margin-top: 4px; padding: 0 12px; border: 1px solid #C9D3DC; border-radius: 8px; font: inherit; color: #22303C; background: #fff; }
  button { width: 100%; height: 48px; margin-top: 8px; border: 0; border-radius: 8px; font: 600 16px inherit; color: #fff; background: #1F5FA8; }
  small { display: block; margin-top: 16px; color: #8595A3; }
</style>
<body>${body}</body>
</html>`);

interface Charge {
  trade?: Trade;
  /** Whether the customer pays with a saved card. */
  isSaved?: boolean;
  /** The gateway, which decides how the result is passed back. */
  kind: 'all-pay' | 'first-data';
}

function cardForm(context: Context, { trade, isSaved, kind }: Charge) {
  const say = (key: keyof typeof texts) => texts[key][languageOf(context)];
  if (trade?.state !== 'open') return page(context, say('title'), `<h1>${say('over')}</h1>`);
  const field = (name: 'number' | 'expiry' | 'code') =>
    `<label>${say(name)}<input name="${name}" inputmode="numeric" autocomplete="off" required></label>`;
  return page(
    context,
    say('title'),
    `<h1>${say('title')}</h1><strong>${sum(trade, languageOf(context))}</strong>
<script>async function charge(event) {
  event.preventDefault();
  const { action, method } = event.target;
  const answer = await fetch(action, { method, body: new FormData(event.target) });
  // A step in the browser's history would lie between the app's pages.
  location.replace(answer.url);
}</script>
<form method="POST" action="/connect/charge/${kind}/${trade.reference}" onsubmit="charge(event)">
${isSaved ? `<label>${say('saved')}</label>` : field('number') + field('expiry') + field('code')}
<button>${say('pay')}</button></form><small>${say('hint')}</small>`,
  );
}

/**
 * Payment channels as the customer sees them: the pages of the card gateways, and what simulated
 * payment apps ask. Saved cards keep only their first and last digits.
 */
export function gateway(world: World) {
  const { payments, cards } = world;
  const app = new Hono();

  app.get('/connect/all-pay', (context) =>
    cardForm(context, { kind: 'all-pay', trade: payments.find(context.req.query('tn') ?? '') }),
  );
  app.post('/connect/gateway/processing', async (context) => {
    const { oid, hosteddataid } = await context.req.parseBody();
    const trade = payments.find(String(oid));
    return cardForm(context, {
      kind: 'first-data',
      trade,
      isSaved: cards.isSaved(String(hosteddataid)),
    });
  });
  app.post('/connect/charge/:kind/:reference', async (context) => {
    const { kind, reference } = context.req.param();
    const { number = '' } = await context.req.parseBody();
    world.catchUp();
    const cardNumber = String(number).replace(/\D/g, '');
    const isDeclined = cardNumber.endsWith('0002');
    const outcome = isDeclined ? 'failed' : 'paid';
    const isPaid = payments.notice(reference, outcome, cardNumber) && !isDeclined;
    const answer = kind === 'all-pay' ? `RespCode=${isPaid ? '00' : '05'}` : `payStatus=${isPaid}`;
    return context.redirect(`/site/payment?${answer}`, 303);
  });

  /** The payment that the customer opens in another app. */
  app.post('/connect/payments/:reference', (context) =>
    context.json({ trade: payments.find(context.req.param('reference')) ?? null }),
  );
  /** The other app reports the result. */
  app.post('/connect/payments/:reference/:outcome', (context) => {
    const { reference, outcome } = context.req.param();
    world.catchUp();
    const holds = payments.notice(reference, outcome === 'paid' ? 'paid' : 'failed');
    return context.json({ holds });
  });

  /** The page of the chain's site to which a gateway returns the customer. */
  app.get('/site/payment', (context) =>
    page(
      context,
      'Zolvea',
      `<p>${texts.back[languageOf(context)]}</p><script>parent.postMessage({ url: location.href }, '*')</script>`,
    ),
  );
  return app;
}
