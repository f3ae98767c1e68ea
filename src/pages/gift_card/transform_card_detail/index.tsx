import PageToBuild from '#/pages/PageToBuild';

export default class SentGiftCardDetailPage extends PageToBuild {}
