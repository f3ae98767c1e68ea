import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { type ModalOptions, UiFeedback } from '#/adapter/uiFeedback';
import type { DeliveryAddress } from '#/api/records/address';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';

/** Id of an address that hasn't been saved yet. */
export const newAddress = -1;

/** Response code: the address is incomplete. */
export const incomplete = 1240;

export function askToComplete(ways: Pick<ModalOptions, 'onConfirmPress' | 'onCancelPress'>) {
  const texts = LangStore.getLang('', 'address');
  void UiFeedback.showModal({
    title: texts.common_tips,
    content: texts.insert_address_complete_tip,
    cancelText: texts.common_no_need,
    confirmText: texts.insert_address_complete,
    ...ways,
  });
}

/** Opens the editor. Without an address it creates a new one. */
export function openEditor(address: DeliveryAddress | null, isSeckill: boolean) {
  RoutePassParams.getInstance().insertAddress = address;
  Navigator.to(url(routes.insertAddress, { isSeckill }));
}
