import PageToBuild from '#/pages/PageToBuild';

export default class GiftRecordPage extends PageToBuild {}
