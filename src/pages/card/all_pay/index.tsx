import type { RouteParams } from '#/config/routes';
import { settings } from '#/config/settings';
import type { Query } from '#/framework/address';
import { GatewayPage, isAt } from '../_card/GatewayPage';

/** Macau's cards are charged at an address that the server has signed. */
export default class AllPayPage extends GatewayPage<RouteParams['/pages/card/all_pay/index']> {
  protected readonly result = 'ALL_PAY';

  protected get gateway() {
    const { payUrl = '' } = this.params;
    // Any link can open this page.
    return isAt(payUrl, settings.allPayUrl) ? { uri: payUrl } : undefined;
  }

  protected isPaid = ({ RespCode }: Query) => RespCode === '00';
}
