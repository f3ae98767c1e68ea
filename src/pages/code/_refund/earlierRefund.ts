import type { UploadedPicture } from '#/api/imageUpload';
import { isWebAddress } from '#/framework/address';
import { like } from '#/utils/shape';

interface EarlierRefund {
  refundGist?: string;
  refundReason?: string;
  refundReasonImgPaths?: string[];
}

/** An application that is changed, as the address carries it. */
export const earlierRefund = like<EarlierRefund>({});

export function picturesOf(refund?: EarlierRefund): UploadedPicture[] {
  const addresses = refund?.refundReasonImgPaths;
  return (Array.isArray(addresses) ? addresses : [])
    .filter((address) => isWebAddress(String(address)))
    .map((address, id) => ({ id, url: address }));
}
