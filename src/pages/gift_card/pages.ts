import type { Pages } from '../family';
import GiftCardAgreementListPage from './protocol/usage/index';

export const pages: Pages = {
  'pages/gift_card/protocol/usage/index': GiftCardAgreementListPage,
};
