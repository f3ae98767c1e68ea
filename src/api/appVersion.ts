import { getAppVersion } from '#/adapter/nativeUtil';
import { platformName } from '#/config/platformName';
import { recordOf } from '#/utils/shape';
import { httpGet, readAs } from './client';
import type { AppBuild, AppVersionInfo, ScriptPackage } from './records/app';

/** A build without a version is ignored, because it can't be compared. */
const newest = recordOf<AppVersionInfo>({
  version: recordOf<AppBuild>(
    { versionCode: '', forceUpdate: false, title: '', description: '', md5: '', url: '' },
    'versionCode',
  ),
  hotUpdate: recordOf<ScriptPackage>(
    { versionCode: '', size: 0, md5: '', url: '', restartAfterUpdate: false },
    'versionCode',
  ),
});

export const fetchAppVersion = (region: string) =>
  httpGet(
    '/api/service-common/openapi/app/version',
    { os: platformName(), version: getAppVersion() },
    false,
    { header: { 'X-Region': region } },
  ).then(readAs(newest));
