import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';

/** A button of the order's page. */
export const trackButton = (clickType: string) =>
  track(IEventName.CLICK_ORDER_DETAIL_BUTTON, '点击订单详情按钮', { clickType });
