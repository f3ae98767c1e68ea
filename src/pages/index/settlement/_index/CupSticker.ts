import { action, observable, observableRef, runInAction } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { getCupStickerConfig } from '#/api/checkout';
import type { CupStickerConfig } from '#/api/records/cupSticker';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { getStorage, setStorage } from '#/platform/storageUtil';
import type { CupSticker as Sticker } from '#/rules/checkout/orderForms';
import { like } from '#/utils/shape';
import type { Checkout } from './context';

const { cupSticker: key } = localStorageKeys;

const storedSticker = like<Sticker>({
  value: { to: '', from: '', content: '' },
  templateId: 0,
  status: false,
});

/** The sticker with the customer's own text on the cup. Only some shops print it. */
export class CupSticker {
  @observableRef private accessor config: CupStickerConfig | null = null;
  /** Whether the shop prints stickers is still being loaded. */
  @observable accessor isAwaited = false;
  @observable private accessor isWritten = false;

  constructor(private readonly checkout: Checkout) {}

  /** Whether the shop prints stickers. */
  get isOffered() {
    return !!this.config?.isOpen && !!this.config.bgImage;
  }

  /** Picture of the button that opens the editor, if the server has sent one. */
  get picture() {
    return this.isWritten ? this.config?.buttonOff : this.config?.buttonOn;
  }

  @action async getCupSticker() {
    this.isAwaited = true;
    const { code, data } = await getCupStickerConfig(
      this.checkout.stores.shoppingBagStore.shop.id ?? 0,
    );
    runInAction(() => {
      this.isAwaited = false;
      this.config = (code === 0 && data) || this.config;
    });
  }

  async updateCupStickerButton() {
    const stored = await getStorage(key, storedSticker);
    runInAction(() => {
      this.isWritten = !!stored?.status;
    });
  }

  choose = () => Navigator.to(url(routes.cupStickers, { cupBgUrl: this.config?.bgImage }));

  async printInfo() {
    const stored = this.isOffered ? await getStorage(key, storedSticker) : undefined;
    return stored?.status ? stored : undefined;
  }

  /** Keeps the text for the next order without printing it there by itself. */
  async putAway() {
    const stored = await getStorage(key, storedSticker);
    if (stored) await setStorage(key, { ...stored, status: false });
  }
}
