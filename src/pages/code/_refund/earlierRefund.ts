import type { UploadedPicture } from '#/api/imageUpload';
import { isWebAddress } from '#/framework/address';
import { like } from '#/utils/shape';

export interface EarlierRefund {
  refundGist?: string;
  refundReason?: string;
  refundReasonImgPaths?: string[];
}

/** Checks an earlier request that was passed in the page's address. */
export const earlierRefund = like<EarlierRefund>({});

export function picturesOf(refund?: EarlierRefund): UploadedPicture[] {
  const addresses = refund?.refundReasonImgPaths;
  return (Array.isArray(addresses) ? addresses : [])
    .filter((address) => isWebAddress(String(address)))
    .map((address, id) => ({ id, url: address }));
}
