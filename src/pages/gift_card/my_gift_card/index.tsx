import type { RouteParams } from '#/config/routes';
import { Page } from '#/pages/Page';
import { giftCardTexts } from '#/texts/giftCard';
import { MyGiftCardPanel } from '../_gift_card/my_gift_card/MyGiftCardPanel';

/** The customer's own cards, without the shop. */
export default class MyGiftCardPage extends Page<
  RouteParams['/pages/gift_card/my_gift_card/index']
> {
  static override settings = { disableScroll: true };

  override componentDidMount() {
    this.setTitle(() => giftCardTexts.mineTitle);
  }

  render() {
    return <MyGiftCardPanel routeParam={this.params} />;
  }
}
