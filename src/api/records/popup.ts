import { listFrom, recordOf, text } from '#/utils/shape';

/** A message that the chain shows to customers, and when it is shown. */
export interface PopupRule {
  zolveaPopup?: {
    /** 0 choosing a shop, 1 buying, 2 entering a shop. */
    popCase: number;
    /** 0 menu, 1 orders, 2 checkout, 3 shop list. */
    position: number;
    /** If set, the message is only shown where the app asks for this text. */
    customizeArgs?: string;
    title?: string;
    content?: string;
    /** "YYYY-MM-DD hh:mm:ss" */
    publishedAt: string;
    expiredAt: string;
    /** 0: all shops; others: only those in `shopIds`. */
    shopType: number | string;
    /** Required state of the shop; 0: any. */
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
      title: text,
      content: text,
      publishedAt: '',
      expiredAt: '',
      shopType: '0',
      scene: 0,
    }),
    shopIds: [0],
  }),
);
