import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { orderLogistics } from '#/api/order';
import type { MallLogisticsRecord, MallLogisticsStep } from '#/api/records/logistics';
import { like, listOf } from '#/utils/shape';

const stepsIn = listOf(like<MallLogisticsStep>({ context: '', time: '' }));

export function parcelIn(sent: unknown): MallLogisticsRecord | undefined {
  const parcel = like<MallLogisticsRecord>({})(sent);
  const data = stepsIn(parcel?.data);
  return parcel && data && { ...parcel, data };
}

/** Where a parcel is. The answer is kept for the page that shows its way. */
export async function askParcel(shippingCompanyCode = '', shippingNo = '') {
  const answer = await orderLogistics({ shippingCompanyCode, shippingNo });
  const parcel = answer.code === 0 && parcelIn(answer.data);
  if (parcel) GetRoutePassParamSingleton().mallLogisticsInfo = parcel;
  return answer;
}
