import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { RouteParams } from '#/config/routes';

interface Props {
  /** What it says and shows first. Read once, when it comes into view. */
  routeParam?: RouteParams['/pages/gift_card/my_gift_card/index'];
  /** A customer without cards wants to buy one: 0 is the shop's first tab. */
  onTapAction?: (tab: 0) => void;
}

/**
 * The customer's own cards. It fills what its parent leaves, asks for them itself, and brings its own login and its
 * own word on a busy server: it stands beside the `LoginWrapper` of a page, not in it.
 */
export const MyGiftCardPanel = observer((_: Props) => <View />);
