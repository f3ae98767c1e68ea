import { ShopState } from './shopState';

const { OutOfService, ComingSoon, SupportAppointment } = ShopState;

export const isResting = (state: ShopState) =>
  [OutOfService, ComingSoon, SupportAppointment].includes(state);
