import PageToBuild from '#/pages/PageToBuild';

export default class GiftCardStorePage extends PageToBuild {}
