import PageToBuild from '#/pages/PageToBuild';

export default class GiftCardThemeDetailPage extends PageToBuild {}
