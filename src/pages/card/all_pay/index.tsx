import { settings } from '#/config/settings';
import type { Query } from '#/framework/address';
import type { Gateway } from '#/store/payment/gateway';
import { GatewayPage, isAt } from '../_card/GatewayPage';

/** Card payment in Macau, on a page whose address the server has signed. */
export default class AllPayPage extends GatewayPage {
  protected readonly result = 'ALL_PAY';

  protected read = ({ payUrl = '' }: Gateway) =>
    isAt(payUrl, settings.allPayUrl) ? { uri: payUrl } : undefined;

  protected isPaid = ({ RespCode }: Query) => RespCode === '00';
}
