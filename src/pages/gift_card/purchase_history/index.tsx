import PageToBuild from '#/pages/PageToBuild';

export default class GiftCardPurchaseHistoryPage extends PageToBuild {}
