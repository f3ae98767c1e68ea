import { Analytics } from '../../../../api/analytics';
import { IEventType } from '../../../../config/analyticsEvents';

/** `what` is for whoever reads the calling code. */
export const track = (
  name: Parameters<typeof Analytics.event>[0],
  what: string,
  data: Record<string, string> = {},
) => void Analytics.event(name, what, { type: IEventType.TRACK, data });
