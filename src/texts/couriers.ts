import { ownTexts } from './ownTexts';

/** Courier names by the server's courier codes. */
export const logisticsCompany = ownTexts({
  shentong: {
    'zh-CN': '申通快递',
    'zh-HK': '申通快遞',
    'en-US': 'Shentong Express',
    'ja-JP': 'Shentong Express',
  },
  shunfeng: {
    'zh-CN': '顺丰速运',
    'zh-HK': '順豐速運',
    'en-US': 'Shunfeng Express',
    'ja-JP': 'Shunfeng Express',
  },
  yunda: {
    'zh-CN': '韵达快递',
    'zh-HK': '韻達快遞',
    'en-US': 'Yunda Express',
    'ja-JP': 'Yunda Express',
  },
  yuantong: {
    'zh-CN': '圆通速递',
    'zh-HK': '圓通速遞',
    'en-US': 'Yuantong Express',
    'ja-JP': 'Yuantong Express',
  },
  zhongtong: {
    'zh-CN': '中通快递',
    'zh-HK': '中通快遞',
    'en-US': 'Zhongtong Express',
    'ja-JP': 'Zhongtong Express',
  },
  ems: {
    'zh-CN': 'EMS快递',
    'zh-HK': 'EMS快遞',
    'en-US': 'EMS',
    'ja-JP': 'EMS',
  },
  tiantian: {
    'zh-CN': '天天快递',
    'zh-HK': '天天快遞',
    'en-US': 'Tiantian Express',
    'ja-JP': 'Tiantian Express',
  },
  zhaijisong: {
    'zh-CN': '宅急送',
    'zh-HK': '宅急送',
    'en-US': 'Zhaijisong Express',
    'ja-JP': 'Zhaijisong Express',
  },
  debangwuliu: {
    'zh-CN': '德邦物流',
    'zh-HK': '德邦物流',
    'en-US': 'Debang Logistics',
    'ja-JP': 'Debang Logistics',
  },
  huitongkuaidi: {
    'zh-CN': '百世汇通',
    'zh-HK': '百世匯通',
    'en-US': 'Huitong Express',
    'ja-JP': 'Huitong Express',
  },
  youzhengguonei: {
    'zh-CN': '中国邮政',
    'zh-HK': '中國郵政',
    'en-US': 'China Post',
    'ja-JP': '中国郵政',
  },
  quanfengkuaidi: {
    'zh-CN': '全峰快递',
    'zh-HK': '全峰快遞',
    'en-US': 'Quanfeng Express',
    'ja-JP': 'Quanfeng Express',
  },
});
export type CourierCode = keyof typeof logisticsCompany;
