import type { Pages } from '../family';
import RefundApplyPage from './refund_apply/index';
import RefundCausePage from './refund_cause/index';

export const pages: Pages = {
  'pages/code/refund_apply/index': RefundApplyPage,
  'pages/code/refund_cause/index': RefundCausePage,
};
