import PageToBuild from '#/pages/PageToBuild';

export default class GiftCardConsumeRecordPage extends PageToBuild {}
