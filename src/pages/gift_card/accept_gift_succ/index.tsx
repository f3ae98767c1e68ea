import PageToBuild from '#/pages/PageToBuild';

export default class AcceptGiftSuccessPage extends PageToBuild {}
