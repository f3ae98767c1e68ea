import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { orderLogistics } from '#/api/order';

/** Asks where a parcel is, and keeps the answer for the tracking page. */
export async function askParcel(shippingCompanyCode = '', shippingNo = '') {
  const answer = await orderLogistics({ shippingCompanyCode, shippingNo });
  if (answer.code === 0) GetRoutePassParamSingleton().mallLogisticsInfo = answer.data;
  return answer;
}
