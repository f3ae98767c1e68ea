import { type ApiResponse, isBusy } from '#/api/client';

/** What the server says of a call that failed. What it says of one that went well is no reason. */
export function reasonOf(answer: ApiResponse | undefined): string | undefined {
  const { code = 0, msg } = answer ?? {};
  return code !== 0 && typeof msg === 'string' && msg ? msg : undefined;
}

/** The same of a server that was heard, and has time. */
export const refusalIn = (answer: ApiResponse | undefined) =>
  isBusy(answer?.code) ? undefined : reasonOf(answer);
