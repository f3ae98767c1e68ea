import { Navigator } from '#/adapter/navigate';
import { type RouteParams, routes } from '#/config/routes';
import { Page } from '#/pages/Page';
import { walletTexts } from '#/texts/wallet';
import { DonePage } from '../_index/DonePage';

type Params = RouteParams['/pages/wallet/recharge_result/index'];

export default class RechargeResultPage extends Page<Params> {
  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_recharge_result);
  }

  /** The checkout is below the top-up page, two pages back. */
  private goOn = () => {
    if (this.isFromCheckout) Navigator.back(2);
    else Navigator.tab(routes.my);
  };

  private get isFromCheckout() {
    return this.params.fromPage === 'settlement';
  }

  render() {
    const texts = this.texts('wallet');
    return (
      <DonePage
        text={texts.wallet_recharge_success}
        button={this.isFromCheckout ? walletTexts.goBackSettlement : texts.wallet_go_back_home}
        onClick={this.goOn}
      />
    );
  }
}
