import type { Pages } from '../family';
import AllPayPage from './all_pay';
import FirstDataCardPage from './first_data';
import FirstDataPayPage from './first_data/pay';
import BankCardPage from './index';

export const pages: Pages<'card'> = {
  'pages/card/index': BankCardPage,
  'pages/card/all_pay/index': AllPayPage,
  'pages/card/first_data/index': FirstDataCardPage,
  'pages/card/first_data/pay/index': FirstDataPayPage,
};
