import PageToBuild from '#/pages/PageToBuild';

export default class AcceptGiftCardPage extends PageToBuild {}
