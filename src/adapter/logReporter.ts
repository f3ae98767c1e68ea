import { AppConfig } from '#/config/appConfig';
import { settings } from '#/config/settings';
import { appVersion, brand, modelName } from '#/platform/device';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { withoutSecretQuery, withoutSecrets } from '#/utils/secrets';
import { session } from './session';

interface ApiReport {
  code: unknown;
  msg: unknown;
  url: string;
  params: unknown;
  traceId?: string;
  header?: Record<string, unknown>;
}

type LogRecord = Record<string, unknown>;

/** Removes the parameters of page addresses, which may contain a phone number. */
export const withoutParameters = (text: string) =>
  text.replace(/(pages\/[\w/-]+)\?[^\s"'\\]*/g, '$1');

/** Returns the fallback instead of throwing, so that the report is still sent. */
function json(
  value: unknown,
  fallback = '',
  replace?: (name: string, value: unknown) => unknown,
): string {
  try {
    return JSON.stringify(value, replace) ?? fallback;
  } catch {
    return fallback;
  }
}

function errorText(error: unknown): string {
  if (error === undefined || error === null) return '';
  const text = String(error);
  if (text === '[object Object]') return json(error);
  // React Native quotes what a native module was wrongly called with, such as a signed payment.
  return text.replace(/a string \(".*"\)/s, 'a string');
}

/** Shows an error with its stack while the app is developed. Tests cause too many of them. */
export function tellDeveloper(error: unknown) {
  // biome-ignore lint/suspicious/noConsole: builds for customers have no console output.
  if (__DEV__ && process.env.NODE_ENV !== 'test') console.error(error);
}

/** Sends errors to the log service. Reports are never repeated, and their failures are ignored. */
class LogReporterService {
  qiniuConf = { url: settings.logUrl, token: settings.logToken };

  /** Response codes that are part of normal use and aren't reported. */
  codeWhiteMap = new Set(
    [401, 1002, 1206, 1207, 1212, 1251, 2301, 401001, 401011, 403001].map(String),
  );

  client?: { ua: string; device: string };

  async getClient() {
    const { platform, system, SDKVersion } = getSystemInfoSync();
    this.client ??= {
      ua: json({ platform, system, version: appVersion(), SDKVersion, language: session().lang }),
      device: json({ brand: brand(), model: modelName() }),
    };
    return this.client;
  }

  async qiniu(record: LogRecord) {
    const line = Object.entries(record)
      .map(([name, value]) => `${name}=${String(value ?? '').replace(/[\r\n\t]/g, '')}\t`)
      .join('');
    try {
      await fetch(this.qiniuConf.url, {
        method: 'POST',
        headers: { 'Content-Type': 'text/plain', Authorization: this.qiniuConf.token },
        body: withoutParameters(line),
      });
    } catch {
      // A failed report can't be reported either.
    }
  }

  async report(record: LogRecord) {
    const { ua, device } = await this.getClient();
    const { id, name } = session().userInfo;
    const { app, versionCode } = AppConfig;
    await this.qiniu({
      ...record,
      ua,
      device,
      app,
      ver: versionCode,
      userId: id,
      userName: name,
    });
  }

  /** Reports a failed response. Returns false for expected codes, which aren't reported. */
  api({ code, msg, url, params, traceId = '', header = {} }: ApiReport) {
    if (this.codeWhiteMap.has(String(code))) return false;
    const safeUrl = withoutSecretQuery(url);
    const remark = json({ url: safeUrl, params, traceId, header }, safeUrl, withoutSecrets);
    return this.report({
      type: 'api',
      code,
      msg: typeof msg === 'object' ? json(msg) : msg,
      remark,
    });
  }

  /** Reports an error of the app's own code. `location` is the module or page where it happened. */
  script(error: unknown, location = '', remark?: object, msg = errorText(error)) {
    tellDeveloper(error);
    return this.report({
      code: 800,
      msg,
      location: location || (errorText(error).match(/"(pages\/[a-z/-_]+)"/)?.[1] ?? ''),
      remark: remark ? json(remark) : '',
    });
  }

  business(message = '', location = '', remark: unknown = '') {
    return this.report({
      code: 700,
      msg: message,
      location,
      remark: typeof remark === 'object' ? json(remark) : remark,
    });
  }
}

export const LogReporter = new LogReporterService();
