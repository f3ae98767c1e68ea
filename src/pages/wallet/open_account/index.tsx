import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { Page } from '#/pages/Page';
import { DonePage } from '../_index/DonePage';

/** Confirms that the wallet is open, and leads to the top-up. */
export default class WalletOpenedPage extends Page {
  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_zolvea_wallet_open);
  }

  private handleGoToRecharge = () => Navigator.redirect(routes.cardRecharge);

  render() {
    const { wallet_open_success, wallet_go_recharge } = this.texts('wallet');
    return (
      <DonePage
        text={wallet_open_success}
        button={wallet_go_recharge}
        onClick={this.handleGoToRecharge}
      />
    );
  }
}
