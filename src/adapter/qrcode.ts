import { checkPermission } from '#/platform/permissions';
import { scanQRCode } from '#/platform/scanner';
import { commonTexts } from '#/texts/common';
import { LogReporter } from './logReporter';
import { offerSettings, requestCameraPermission } from './permissions';

export { requestAlbumPermission } from './permissions';

/** Undefined when the camera is refused, the scanner is closed or the scan fails. */
export async function scanCode(): Promise<string | undefined> {
  try {
    const allowed =
      (await checkPermission('camera')) === 'granted' || (await requestCameraPermission());
    if (!allowed) {
      void offerSettings(commonTexts.noCamera);
      return undefined;
    }
    return (await scanQRCode())?.result;
  } catch (error) {
    void LogReporter.script(error, 'adapter/qrcode.rn', { method: 'scanCode' });
    return undefined;
  }
}
