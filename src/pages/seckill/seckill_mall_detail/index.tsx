import PageToBuild from '#/pages/PageToBuild';

export default class SeckillMallDetailPage extends PageToBuild {}
