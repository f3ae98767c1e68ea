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

/** Of a page's address the path is enough: its parameters may hold a phone number. */
export const withoutParameters = (text: string) =>
  text.replace(/(pages\/[\w/-]+)\?[^\s"'\\]*/g, '$1');

/** A report must go out even when its facts can't be written as JSON. */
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
  return text === '[object Object]' ? json(error) : text;
}

/** Tells the log service what went wrong: at once, once, and never failing its caller. */
class LogReporterService {
  qiniuConf = { url: settings.logUrl, token: settings.logToken };

  /** Answers that are part of normal use. */
  codeWhiteMap = new Set(
    [401, 1002, 1206, 1207, 1212, 1251, 2301, 401001, 401011, 403001].map(String),
  );

  /** Facts of the phone, kept from the first report on. */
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
      // Nobody is left to tell.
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

  /** A failed answer of a server. False: one of the expected codes, not reported. */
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

  /** An error of the app's own code, and where it happened. */
  script(error: unknown, location = '', remark?: object) {
    const msg = errorText(error);
    return this.report({
      code: 800,
      msg,
      location: location || (msg.match(/"(pages\/[a-z/-_]+)"/)?.[1] ?? ''),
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
