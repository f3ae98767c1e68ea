import PageToBuild from '#/pages/PageToBuild';

export default class GiftCardPurchasePage extends PageToBuild {}
