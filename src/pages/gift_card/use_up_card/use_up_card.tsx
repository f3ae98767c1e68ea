import PageToBuild from '#/pages/PageToBuild';

export default class UsedUpGiftCardPage extends PageToBuild {}
