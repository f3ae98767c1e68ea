import { action, observable, observableRef, runInAction } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { getCupStickerConfig } from '#/api/order';
import type { CupStickerConfig } from '#/api/records/cupSticker';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { getStorage, setStorage } from '#/platform/storageUtil';
import type { CupSticker as Sticker } from '#/rules/checkout/orderForms';
import { like, recordOf } from '#/utils/shape';
import type { Checkout } from './context';

const { cupSticker: key } = AppConfig.localStorageKeys;

const storedSticker = like<Sticker>({
  value: { to: '', from: '', content: '' },
  templateId: 0,
  status: false,
});

const soundConfig = recordOf<CupStickerConfig>({
  isOpen: false,
  bgImage: '',
  buttonOff: '',
  buttonOn: '',
});

/** The customer's own words on the cup, where the shop prints them. */
export class CupSticker {
  @observableRef private accessor config: CupStickerConfig | null = null;
  /** Nobody knows yet whether the shop prints any. */
  @observable accessor isAwaited = false;
  /** One is written. */
  @observable private accessor isWritten = false;

  constructor(private readonly checkout: Checkout) {}

  /** The picture that leads to it; empty: the shop prints none. */
  get entry() {
    const { isOpen, bgImage, buttonOff, buttonOn } = this.config ?? {};
    if (!isOpen || !bgImage) return '';
    return (this.isWritten ? buttonOff : buttonOn) ?? '';
  }

  @action async getCupSticker() {
    this.isAwaited = true;
    const { code, data } = await getCupStickerConfig(
      this.checkout.stores.shoppingBagStore.shop.id ?? 0,
    );
    runInAction(() => {
      this.isAwaited = false;
      this.config = (code === 0 && soundConfig(data)) || this.config;
    });
  }

  async updateCupStickerButton() {
    const stored = await getStorage(key, storedSticker);
    runInAction(() => {
      this.isWritten = !!stored?.status;
    });
  }

  choose = () => Navigator.to(url(routes.cupStickers, { cupBgUrl: this.config?.bgImage }));

  /** What belongs to the order, as the kitchen prints it. */
  async printInfo() {
    const stored = this.entry ? await getStorage(key, storedSticker) : undefined;
    return stored?.status ? stored : undefined;
  }

  /** The words stay for the next order, which doesn't carry them by itself. */
  async putAway() {
    const stored = await getStorage(key, storedSticker);
    if (stored) await setStorage(key, { ...stored, status: false });
  }
}
