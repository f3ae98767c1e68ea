import type { Pages, Samples } from '../family';
import GiftCardStorePage from '.';
import AcceptGiftCardPage from './accept_gift_card';
import AcceptGiftSuccessPage from './accept_gift_succ';
import GiftRecordPage from './accept_record';
import GiftCardConsumeRecordPage from './card_consume_record';
import GiftCardDetailPage from './card_detail';
import GiftCardPaymentDetailPage from './card_payment_detail';
import ExchangeGiftCardPage from './exchange_gift_card';
import MyGiftCardPage from './my_gift_card';
import GiftCardAgreementListPage from './protocol/usage/index';
import GiftCardPurchasePage from './purchase_detail/purchase_detail';
import GiftCardPurchaseHistoryPage from './purchase_history';
import ReceivedGiftCardDetailPage from './received_card_detail';
import SendGiftCardPage from './send_gift_card';
import GiftCardThemeDetailPage from './theme_detail';
import SentGiftCardDetailPage from './transform_card_detail';
import UsedUpGiftCardPage from './use_up_card/use_up_card';

export const pages: Pages<'gift_card'> = {
  'pages/gift_card/accept_gift_card/index': AcceptGiftCardPage,
  'pages/gift_card/accept_gift_succ/index': AcceptGiftSuccessPage,
  'pages/gift_card/accept_record/index': GiftRecordPage,
  'pages/gift_card/card_consume_record/index': GiftCardConsumeRecordPage,
  'pages/gift_card/card_detail/index': GiftCardDetailPage,
  'pages/gift_card/card_payment_detail/index': GiftCardPaymentDetailPage,
  'pages/gift_card/exchange_gift_card/index': ExchangeGiftCardPage,
  'pages/gift_card/index': GiftCardStorePage,
  'pages/gift_card/my_gift_card/index': MyGiftCardPage,
  'pages/gift_card/purchase_detail/purchase_detail': GiftCardPurchasePage,
  'pages/gift_card/purchase_history/index': GiftCardPurchaseHistoryPage,
  'pages/gift_card/received_card_detail/index': ReceivedGiftCardDetailPage,
  'pages/gift_card/send_gift_card/index': SendGiftCardPage,
  'pages/gift_card/theme_detail/index': GiftCardThemeDetailPage,
  'pages/gift_card/transform_card_detail/index': SentGiftCardDetailPage,
  'pages/gift_card/use_up_card/use_up_card': UsedUpGiftCardPage,
  'pages/gift_card/protocol/usage/index': GiftCardAgreementListPage,
};

export const samples: Samples = {
  // The page takes an order number or a card number.
  'pages/gift_card/card_detail/index': { orderNo: '' },
  'pages/gift_card/purchase_detail/purchase_detail': { id: '712' },
  'pages/gift_card/theme_detail/index': { themeId: '73', themeName: 'Seasons' },
};
