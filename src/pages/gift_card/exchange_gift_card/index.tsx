import PageToBuild from '#/pages/PageToBuild';

export default class ExchangeGiftCardPage extends PageToBuild {}
