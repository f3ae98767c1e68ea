import PageToBuild from '#/pages/PageToBuild';

export default class SeckillSettlementPage extends PageToBuild {}
