import PageToBuild from '#/pages/PageToBuild';

export default class SendGiftCardPage extends PageToBuild {}
