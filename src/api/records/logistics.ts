/** The couriers that the server knows, as the customer is offered them. */
export const logisticsCompany = {
  shentong: '申通快递',
  shunfeng: '顺丰速运',
  yunda: '韵达快递',
  yuantong: '圆通速递',
  zhongtong: '中通快递',
  ems: 'EMS快递',
  tiantian: '天天快递',
  zhaijisong: '宅急送',
  debangwuliu: '德邦物流',
  huitongkuaidi: '百世汇通',
  youzhengguonei: '中国邮政',
  quanfengkuaidi: '全峰快递',
} as const;
export type CourierCode = keyof typeof logisticsCompany;

export interface MallLogisticsRecord {
  waybillId: string;
  company: CourierCode;
  /** Newest first. */
  data: MallLogisticsStep[];
}

export interface MallLogisticsStep {
  /** State of the parcel, in words. */
  logisticsType: string;
  context: string;
  time: string;
}

/** The parcel in which a customer sends goods back. */
export interface ReturnShipment {
  refundOrderNo: string;
  shippingCompany: CourierCode;
  shippingNo: string;
}
