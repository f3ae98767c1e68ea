import type { ReturnShipment } from '#/api/records/logistics';
import { localStorageKeys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { like, listOf } from '#/utils/shape';

const { returnShipments: key } = localStorageKeys;

const sound = listOf(
  like<ReturnShipment>({ refundOrderNo: '', shippingCompany: 'ems', shippingNo: '' }),
);
const stored = async () => (await getStorage(key, sound)) ?? [];

/** Parcels in which the customer returns goods. The server doesn't send their numbers back. */
export const returnShipments = {
  of: async (refundOrderNo: string) =>
    (await stored()).find((shipment) => shipment.refundOrderNo === refundOrderNo),
  async keep(shipment: ReturnShipment) {
    const others = (await stored()).filter(
      ({ refundOrderNo }) => refundOrderNo !== shipment.refundOrderNo,
    );
    await setStorage(key, [...others, shipment]);
  },
};
