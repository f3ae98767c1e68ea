import type { RouteParams } from '#/config/routes';
import { Page } from '#/pages/Page';
import { MapAddressSearch } from './_index/MapAddressSearch';
import { PlaceChoice } from './_index/PlaceChoice';

type Params = RouteParams['/pages/index/settlement/select_address/index'];

/** Lets the customer choose the place of an address on the map. */
export default class SelectAddressPage extends Page<Params> {
  static override settings = { disableScroll: true };

  private readonly choice = new PlaceChoice(
    () => this.isInView,
    (ms, run) => this.after(ms, run),
    this.user.userLocation,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('address').search_address_nav);
    void this.choice.start();
  }

  render() {
    return <MapAddressSearch choice={this.choice} />;
  }
}
