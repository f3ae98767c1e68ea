import type { Texts } from '#/lang/texts';
import { ShopState } from './shopState';

export interface ShopStateTag {
  /** Empty: no tag is drawn. */
  text: string;
  color: string;
  /** Of a 750-wide design. */
  fontSize: number;
  /** The shop makes drinks: how busy it is counts. */
  showProgress: boolean;
  backgroundColor: string;
}

type IndexTexts = Texts<'index'>;
type Row = Omit<ShopStateTag, 'text'> & { text?: keyof IndexTexts };

const grey = { color: '#5D5D5D', fontSize: 20, showProgress: false, backgroundColor: '#EEEEEE' };
const green = { color: '#5AA540', fontSize: 20, backgroundColor: '#EAF3E8' };

const plain: Row[] = [{ color: '', fontSize: 0, showProgress: true, backgroundColor: '' }];

const rows: Partial<Record<ShopState, Row[]>> = {
  [ShopState.OutOfService]: [{ ...grey, text: 'store_tag_rest' }],
  [ShopState.ComingSoon]: [{ ...grey, text: 'store_tag_forward' }],
  [ShopState.Busy]: [
    {
      text: 'store_tag_busy',
      color: '#E25E5C',
      fontSize: 20,
      showProgress: true,
      backgroundColor: '#FBE7E7',
    },
  ],
  [ShopState.BusySupportPreMade]: [
    {
      text: 'store_tag_make_busy',
      color: '#F0B937',
      fontSize: 16,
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
      color: '#DBA871',
      fontSize: 20,
      showProgress: true,
      backgroundColor: '',
    },
  ],
};

/** What a shop's state is called, in one tag or two. A shop that simply serves needs no tag. */
export const shopStateTags = (state: ShopState, texts: IndexTexts): ShopStateTag[] =>
  (rows[state] ?? plain).map(({ text, ...look }) => ({
    ...look,
    text: (text && texts[text]) ?? '',
  }));
