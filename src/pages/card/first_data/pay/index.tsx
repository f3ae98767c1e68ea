import { AppConfig } from '#/config/appConfig';
import type { Query } from '#/framework/address';
import { GatewayPage } from '#/pages/card/_card/GatewayPage';
import type { Gateway } from '#/store/payment/gateway';

/** Form fields in the order that the gateway expects. */
const fields = [
  'txntype',
  'timezone',
  'txndatetime',
  'hash_algorithm',
  'hash',
  'storename',
  'mode',
  'chargetotal',
  'currency',
  'responseFailURL',
  'responseSuccessURL',
  'assignToken',
  'customerid',
  'authenticateTransaction',
  'mobileMode',
  'oid',
  'merchantTransactionId',
  'checkoutoption',
  'transactionNotificationURL',
  'hosteddataid',
];

const inputs = fields.map((name) => `<input type="hidden" name="${name}">`).join('');

/** Script that fills in and submits the form. Values are escaped, so that they can't end the script. */
const sending = (form: Record<string, unknown>) => {
  const values = { ...form, checkoutoption: 'combinedpage' };
  const texts = fields.map((name) => [name, String(values[name as keyof typeof values] ?? '')]);
  const literal = (value: unknown) => JSON.stringify(value).replaceAll('<', '\\u003c');
  return `var form=document.forms[0];form.action=${literal(AppConfig.FirstDataConf.payUrl)};${literal(texts)}.forEach(function(field){form.elements[field[0]].value=field[1]});form.submit()`;
};

/**
 * The form with its script. If the web view added the script, it would do so to all following pages, too, and on
 * iPhones only if these could send messages to the app.
 */
const documentOf = (form: Record<string, unknown>) =>
  `<!DOCTYPE html><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><form method="POST">${inputs}</form><script>${sending(form)}</script>`;

/** Payment page for cards in Singapore. It is opened with a form, and pays or saves a card. */
export default class FirstDataPayPage extends GatewayPage {
  protected readonly result = 'FIRST_DATA';

  protected read = ({ form }: Gateway) => form && { html: documentOf(form) };

  protected isPaid = ({ payStatus }: Query) => payStatus === 'true';
}
