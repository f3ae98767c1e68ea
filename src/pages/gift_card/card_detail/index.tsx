import PageToBuild from '#/pages/PageToBuild';

export default class GiftCardDetailPage extends PageToBuild {}
