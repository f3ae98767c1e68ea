import { listFrom, recordOf } from '#/utils/shape';

/** A box that the chain shows to customers, and when. */
export interface PopupRule {
  zolveaPopup?: {
    /** 0 choosing a shop, 1 buying, 2 entering a shop. */
    popCase: number;
    /** 0 menu, 1 orders, 2 checkout, 3 shop list. */
    position: number;
    /** Only for calls that name this text. */
    customizeArgs?: string;
    title?: string;
    content?: string;
    /** "YYYY-MM-DD hh:mm:ss" */
    publishedAt: string;
    expiredAt: string;
    /** 0: every shop, else those of `shopIds`. */
    shopType: number | string;
    /** State that the shop must be in; 0: any. */
    scene: number | string;
  };
  shopIds?: number[];
}

export const popupsIn = listFrom(
  recordOf<PopupRule>({
    zolveaPopup: recordOf<NonNullable<PopupRule['zolveaPopup']>>({
      popCase: 0,
      position: 0,
      customizeArgs: '',
      publishedAt: '',
      expiredAt: '',
      shopType: '0',
      scene: 0,
    }),
    shopIds: [0],
  }),
);
