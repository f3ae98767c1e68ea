import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { settings } from '#/config/settings';
import { networkState } from '#/platform/network';
import { getStorage } from '#/platform/storageUtil';
import { number } from '#/utils/shape';
import { tellDeveloper, withoutParameters } from './logReporter';
import { session, storedToken } from './session';
import { SystemInfo } from './systemInfo';

interface MonitorUser {
  id: number;
  name: string;
}
type Kind = 'script' | 'api' | 'business';
type PointRecord = Record<string, unknown>;
interface QueuedRecord {
  mark: number;
  record: PointRecord;
}

interface ApiPoint {
  code?: string;
  error?: unknown;
  url?: string;
  method?: string;
  reqData?: unknown;
  timeout?: number;
  traceId?: string;
}

const pause = 1000;

const text = (error: unknown) => {
  const plain = String(error);
  return (plain === '[object Object]' ? JSON.stringify(error) : plain).replace(/[\r\n]/g, ' ');
};

/**
 * Reports errors of pages to the log service. Records that can't be sent wait in memory. After the
 * next successful report they are sent as well, one per second.
 */
class ErrorMonitorService {
  private static only?: ErrorMonitorService;

  static isInstance() {
    ErrorMonitorService.only ??= new ErrorMonitorService();
    return ErrorMonitorService.only;
  }

  PonitLogCache: QueuedRecord[] = [];
  maxQueueSize = 64;
  QiNiuToken = settings.logToken;
  private lastMark = 0;

  async pointScriptError({
    error,
    page = '',
    code = '',
  }: {
    error?: unknown;
    page?: string;
    code?: string | number;
  }) {
    await this.point('script', error, (msg, common) => ({
      page,
      msg,
      ...common,
      ...(code === '' ? {} : { code }),
    }));
  }

  async pointApiError(point: ApiPoint) {
    const {
      code = '0',
      error = '',
      url = '',
      method,
      reqData,
      timeout = 100,
      traceId = '',
    } = point;
    await this.point('api', error, (err, common) => ({
      code,
      msg: JSON.stringify({ url, err, method, reqData, timeout, 'X-trace-id': traceId }),
      ...common,
    }));
  }

  async pointBusinessError({
    url = '',
    code,
    error,
  }: {
    url?: string;
    code?: unknown;
    error?: unknown;
  }) {
    await this.point('business', { error }, (err, common) => ({
      code,
      msg: JSON.stringify({ url, err }),
      ...common,
    }));
  }

  private async point(
    kind: Kind,
    error: unknown,
    write: (message: string, common: PointRecord) => PointRecord,
  ) {
    if (error === undefined) return;
    if (AppConfig.ENV_TYPE !== 'prod') {
      // biome-ignore lint/suspicious/noConsole: a build for testers only shows errors.
      console.warn(error);
      return;
    }
    tellDeveloper(error);
    try {
      const record = write(text(error), await this._getParam(kind));
      setTimeout(() => void this._requestLog(record), pause);
    } catch {
      // An error that can't be turned into text is not reported.
    }
  }

  async _getParam(type: Kind): Promise<PointRecord> {
    const { system, version, SDKVersion, model } = SystemInfo.getSysInfo();
    const user = await this._getUserInfo();
    return {
      ver: AppConfig.versionCode,
      app: AppConfig.app,
      type,
      user: this.userText(user),
      ua: JSON.stringify({ system, wxVersion: version, SDKVersion }),
      device: model,
    };
  }

  private userText(user: MonitorUser | undefined) {
    return user?.id ? JSON.stringify({ id: user.id, name: user.name }) : '';
  }

  async _getUserInfo(): Promise<MonitorUser | undefined> {
    const { userInfo } = session();
    if (userInfo.id) return userInfo;
    return (await this._getNetworkType()) === 'none' ? undefined : this._reqUserInfo();
  }

  async _getReqToken(): Promise<string | undefined> {
    return (await getStorage(localStorageKeys.token, storedToken))?.token;
  }

  async _reqUserInfo(): Promise<MonitorUser | undefined> {
    const token = await this._getReqToken();
    if (!token) return undefined;
    try {
      const response = await fetch(`${AppConfig.hosts.api}/service-portal/vip/user/info`, {
        headers: { Authorization: `Bearer ${token}` },
      });
      const body = await response.json();
      return number(body.code) === 0 ? body.data : undefined;
    } catch {
      return undefined;
    }
  }

  async _getNetworkType() {
    return (await networkState()).type;
  }

  async _requestLog(record: PointRecord, mark?: number): Promise<void> {
    if ((await this._getNetworkType()) === 'none') return this._addPointLog(record, mark);
    const user = record.user || this.userText(await this._getUserInfo());
    try {
      const response = await fetch(settings.logUrl, {
        method: 'POST',
        headers: { 'Content-Type': 'text/plain', Authorization: this.QiNiuToken },
        body: this._setReqRaw({ ...record, user }),
      });
      if (response.status !== 200) return this._addPointLog(record, mark);
    } catch {
      return this._addPointLog(record, mark);
    }
    if (mark !== undefined) this._deletePointLog(mark);
    if (this.PonitLogCache.length) setTimeout(() => this._requestCacheList(), pause);
  }

  _setReqRaw(record: PointRecord) {
    const pairs = Object.entries(record).map(([name, value]) => `${name}=${value}`);
    return withoutParameters(pairs.join('\t'));
  }

  /** A record with a mark is already in the queue. */
  _addPointLog(record: PointRecord, mark?: number) {
    if (mark !== undefined) return;
    if (this.PonitLogCache.length > this.maxQueueSize) this._takePointLog();
    this.lastMark += 1;
    this.PonitLogCache.push({ mark: this.lastMark, record });
  }

  _takePointLog() {
    return this.PonitLogCache.shift();
  }

  _deletePointLog(mark: number) {
    this.PonitLogCache = this.PonitLogCache.filter((queued) => queued.mark !== mark);
  }

  _clearAllPointLog() {
    this.PonitLogCache = [];
  }

  _requestCacheList() {
    const [first] = this.PonitLogCache;
    if (first) void this._requestLog(first.record, first.mark);
  }
}

export const ErrorMonitor = ErrorMonitorService.isInstance();
