import PageToBuild from '#/pages/PageToBuild';

export default class MyGiftCardPage extends PageToBuild {}
