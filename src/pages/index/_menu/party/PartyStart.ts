import { action, observable } from 'mobx';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import { checkPartyOrderNo, creatPartyOrderNo } from '#/api/party';
import type { PartyOrder, RunningParty } from '#/api/records/party';
import type { ShopRecord } from '#/api/records/shop';
import { asMember } from '#/components/login/asMember';
import { checkPartyShop } from '#/components/shop/partyChecks';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import type { Stores } from '#/store/registry';

const refused = 4028;
const over = ['CANCELED', 'TRADE_CLOSED'];

const openRoom = (no: string) => Navigator.to(url(routes.partyOrder, { no }));

/** Starts a group order from the menu, or returns to one in progress. */
export class PartyStart {
  /** Whether the sheet to choose between pickup and delivery is open. */
  @observable accessor showPartModel = false;
  private isBusy = false;

  constructor(
    private readonly stores: Stores,
    private readonly isInView: () => boolean,
  ) {}

  private get texts() {
    return LangStore.getLang(this.stores.user.lang, 'party');
  }

  onClickPartyButton = () =>
    this.stores.user.checkLoginPipeline({
      loginCallBack: () => void this.clickPartyButton(),
    });

  /** Shows that a tap is handled, and ignores others meanwhile. */
  private async alone(run: () => Promise<void>) {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      await asMember(this.stores.user, () => waiting(this.texts.common_loading, run()));
    } finally {
      this.isBusy = false;
    }
  }

  clickPartyButton() {
    Analytics.postUserBase({ type: 'click', data: { eventId: '1.3.2.1' } });
    return this.alone(async () => {
      const answer = await checkPartyOrderNo();
      if (!this.isInView()) return;
      if (answer.code === 0) await this.getPartyStatus(answer.data);
      else this.refuse(answer);
    });
  }

  private refuse({ code, msg }: ApiResponse) {
    const { party_error_tips, common_request_error } = this.texts;
    tell(Number(code) === refused ? party_error_tips : msg || common_request_error);
  }

  private async getPartyStatus(running: RunningParty | null | undefined) {
    if (running?.orderNo && !over.includes(running.orderStatus ?? '')) {
      return this.showSelectOrder(running);
    }
    if (!running || running.orderNo || running.status >= 2) return this.showPartTypeModel();
    this.stores.user.setPartyOrder({ ...running });
    openRoom(running.uniqueId);
  }

  private async showSelectOrder({ orderNo, uniqueId, userId }: RunningParty) {
    const { texts } = this;
    const { id } = await this.stores.user.identify();
    if (!this.isInView()) return;
    const isMine = id === userId;
    void UiFeedback.showModal({
      title: texts.party_order_in_progress,
      confirmText: texts.party_view,
      cancelText: texts.party_agin_order,
      onCancelPress: () => this.showPartTypeModel(),
      onConfirmPress: () =>
        isMine ? Navigator.to(url(routes.teaOrderDetail, { orderNo })) : openRoom(uniqueId),
    });
  }

  @action showPartTypeModel() {
    if (!this.isInView()) return;
    this.showPartModel = true;
  }

  hidePartTypeModel = action(() => {
    this.showPartModel = false;
  });

  clickSelfPart = (shop: ShopRecord | null | undefined) => {
    if (shop?.id) checkPartyShop(shop, () => void this.start({ shop_id: shop.id }));
  };

  clickTakeawayPart = (shopId: number, addressId: number, navigate: boolean) => {
    if (shopId && addressId) void this.start({ shop_id: shopId, address_id: addressId }, navigate);
  };

  private start(place: { shop_id: number; address_id?: number }, navigate = true) {
    return this.alone(async () => {
      const answer = await creatPartyOrderNo(place);
      const { code, data } = answer;
      if (code !== 0 || !data) return this.refuse(answer);
      this.hidePartTypeModel();
      this.keep(data);
      if (navigate) openRoom(data.uniqueId);
    });
  }

  private keep(party: PartyOrder) {
    this.stores.user.setPartyOrder({ ...party });
  }
}
