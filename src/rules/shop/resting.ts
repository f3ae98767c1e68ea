import { ShopState } from './shopState';

const { OutOfService, ComingSoon, SupportAppointment } = ShopState;

/** Nothing is made there now. */
export const isResting = (state: ShopState) =>
  [OutOfService, ComingSoon, SupportAppointment].includes(state);
