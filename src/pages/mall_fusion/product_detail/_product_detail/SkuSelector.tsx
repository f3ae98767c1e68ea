import { observer } from 'mobx-react-lite';
import type { MallActivity, MallItemRecord, MallOptionGroup, MallSku } from '#/api/records/mall';

export interface SkuSelectorProps {
  iwxItem: MallItemRecord;
  skuInfoList?: MallSku[];
  skuTreeList?: MallOptionGroup[];
  /** Bought at once, past the bag. */
  isPurchaseImmediately?: boolean;
  /** Pieces that a customer may buy in all, and has bought; null: there is no limit. */
  limitSaleNum?: number | null;
  saleNum?: number | null;
  /** In a flash sale, and in which. */
  isSeckill?: boolean;
  activityNo?: string;
  activitiesInfo?: MallActivity | null;
  onCloseAction: () => void;
}

/** Where the customer says which variant they want, and how many. */
export const MallFusionSkuSelector = observer((_props: SkuSelectorProps) => null);
