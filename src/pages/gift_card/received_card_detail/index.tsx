import PageToBuild from '#/pages/PageToBuild';

export default class ReceivedGiftCardDetailPage extends PageToBuild {}
