/** Fields that open an account, a payment or a vendor's service to whoever reads the log. */
const secret =
  /passw|pwd|^(smsCode|authCode|payAuthCode|ticket|code|codeKey|secKillToken|token|iv|encryptedData|key|authorization)$/i;

/** A refused membership code may be good tomorrow, and stands in the path. */
const secretPath = /(\/member-card\/code\/)[^/?]+/;

export const withoutSecretQuery = (url: string) =>
  url
    .replace(secretPath, '$1')
    .replace(/([?&])([^=&]+)=[^&]*/g, (pair, mark, name) =>
      secret.test(name) ? `${mark}${name}=` : pair,
    );

/** For `JSON.stringify`. Some calls send their record as a text; one that can't be read may hold anything. */
export function withoutSecrets(name: string, value: unknown) {
  if (secret.test(name)) return undefined;
  if (typeof value !== 'string' || !/^\s*[{[]/.test(value)) return value;
  try {
    return JSON.parse(value);
  } catch {
    return undefined;
  }
}
