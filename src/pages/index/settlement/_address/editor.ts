import { Navigator } from '../../../../adapter/navigate';
import { RoutePassParams } from '../../../../adapter/routePassParams';
import type { DeliveryAddress } from '../../../../api/records/address';
import { routes } from '../../../../config/routes';
import { url } from '../../../../framework/address';

/** Opens the editor with an address, or for a new one. */
export function openEditor(address: DeliveryAddress | null, isSeckill: boolean) {
  RoutePassParams.getInstance().insertAddress = address;
  Navigator.to(url(routes.insertAddress, { isSeckill }));
}
