import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { orderLogistics } from '#/api/order';

/** Where a parcel is. The answer is kept for the page that shows its way. */
export async function askParcel(shippingCompanyCode = '', shippingNo = '') {
  const answer = await orderLogistics({ shippingCompanyCode, shippingNo });
  if (answer.code === 0) GetRoutePassParamSingleton().mallLogisticsInfo = answer.data;
  return answer;
}
