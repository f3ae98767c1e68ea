import { colors } from '#/config/colors';
import type { Texts } from '#/lang/texts';
import { ShopState } from './shopState';

export interface ShopStateTag {
  /** Empty if no tag is shown. */
  text: string;
  color: string;
  showProgress: boolean;
  backgroundColor: string;
}

type IndexTexts = Texts<'index'>;
type Row = Omit<ShopStateTag, 'text'> & { text?: keyof IndexTexts };

const grey = { color: '#5D5D5D', showProgress: false, backgroundColor: '#EEEEEE' };
const green = { color: '#3A7A25', backgroundColor: '#EAF3E8' };

const plain: Row[] = [{ color: '', showProgress: true, backgroundColor: '' }];

const rows: Partial<Record<ShopState, Row[]>> = {
  [ShopState.OutOfService]: [{ ...grey, text: 'store_tag_rest' }],
  [ShopState.ComingSoon]: [{ ...grey, text: 'store_tag_forward' }],
  [ShopState.Busy]: [
    {
      text: 'store_tag_busy',
      color: '#B93A38',
      showProgress: true,
      backgroundColor: '#FBE7E7',
    },
  ],
  [ShopState.BusySupportPreMade]: [
    {
      text: 'store_tag_make_busy',
      color: '#8A6100',
      showProgress: true,
      backgroundColor: '#FDF8E8',
    },
  ],
  [ShopState.SupportTakeaway]: [{ ...green, text: 'store_tag_takeaway', showProgress: true }],
  [ShopState.SupportAppointment]: [
    { ...grey, text: 'store_tag_rest' },
    { ...green, text: 'store_tag_appointment', showProgress: false },
  ],
  [ShopState.OnlyTakeaway]: [
    {
      text: 'store_tag_only_takeaway',
      color: colors.link,
      showProgress: true,
      backgroundColor: '',
    },
  ],
};

/** One or two tags for the state of a shop. A shop in normal service needs none. */
export const shopStateTags = (state: ShopState, texts: IndexTexts): ShopStateTag[] =>
  (rows[state] ?? plain).map(({ text, ...look }) => ({
    ...look,
    text: (text && texts[text]) ?? '',
  }));
