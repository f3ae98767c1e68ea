import { getAppVersion } from '#/adapter/nativeUtil';
import { platformName } from '#/config/platformName';
import { httpGet } from './client';
import type { AppVersionInfo } from './records/app';

export const fetchAppVersion = (region: string) =>
  httpGet<AppVersionInfo>(
    '/api/service-common/openapi/app/version',
    { os: platformName(), version: getAppVersion() },
    false,
    { header: { 'X-Region': region } },
  );
