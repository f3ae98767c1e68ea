import PageToBuild from '#/pages/PageToBuild';

export default class GiftCardPaymentDetailPage extends PageToBuild {}
