import { ownTexts } from './ownTexts';

export const addressTexts = ownTexts({
  locating: {
    'zh-CN': '定位中...',
    'zh-HK': '定位中...',
    'en-US': 'Finding you…',
    'ja-JP': '現在地を取得中…',
  },
  isDefault: {
    'zh-CN': '默认地址',
    'zh-HK': '預設地址',
    'en-US': 'Default',
    'ja-JP': '既定',
  },
  edit: {
    'zh-CN': '修改地址',
    'zh-HK': '修改地址',
    'en-US': 'Edit address',
    'ja-JP': 'お届け先を編集',
  },
  none: {
    'zh-CN': '没有找到相关地点',
    'zh-HK': '找不到相關地點',
    'en-US': 'No matching places',
    'ja-JP': '該当する場所がありません',
  },
  backToPlace: {
    'zh-CN': '回到所选位置',
    'zh-HK': '返回所選位置',
    'en-US': 'Back to the chosen place',
    'ja-JP': '選んだ場所に戻る',
  },
});
