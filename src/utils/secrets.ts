/** Names of fields that give access to an account, a payment or a vendor's service. */
const secret =
  /passw|pwd|token|^(smsCode|authCode|payAuthCode|ticket|code|codeKey|iv|encryptedData|key|authorization)$/i;

/**
 * Codes in paths stay out of logs: a refused membership code may become valid later, and a login
 * code opens an account.
 */
const secretPath = /(\/member-card\/code\/|\/activity\/oauth\/)[^/?]+/;

export const withoutSecretQuery = (url: string) =>
  url
    .replace(secretPath, '$1')
    .replace(/([?&])([^=&]+)=[^&]*/g, (pair, mark, name) =>
      secret.test(name) ? `${mark}${name}=` : pair,
    );

/**
 * Replacer for `JSON.stringify`. Parses JSON texts, because some calls send their body as text, and
 * drops unreadable ones.
 */
export function withoutSecrets(name: string, value: unknown) {
  if (secret.test(name)) return undefined;
  if (typeof value !== 'string' || !/^\s*[{[]/.test(value)) return value;
  try {
    return JSON.parse(value);
  } catch {
    return undefined;
  }
}
