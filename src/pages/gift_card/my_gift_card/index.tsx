import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { Page } from '#/pages/Page';
import { MyGiftCardPanel } from '../_gift_card/my_gift_card/MyGiftCardPanel';

/** The customer's own cards, for whoever can't buy any. */
export default class MyGiftCardPage extends Page<
  RouteParams['/pages/gift_card/my_gift_card/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_mine);
  }

  render() {
    return (
      <MyGiftCardPanel routeParam={this.params} onTapAction={() => Navigator.to(routes.giftCard)} />
    );
  }
}
