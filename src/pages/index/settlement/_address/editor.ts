import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { type ModalOptions, UiFeedback } from '#/adapter/uiFeedback';
import type { DeliveryAddress } from '#/api/records/address';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';

/** In place of the number that an address gets once it is saved. */
export const newAddress = -1;

/** The server's code for an address that lacks something. */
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

/** Opens the editor with an address, or for a new one. */
export function openEditor(address: DeliveryAddress | null, isSeckill: boolean) {
  RoutePassParams.getInstance().insertAddress = address;
  Navigator.to(url(routes.insertAddress, { isSeckill }));
}
