import { type ApiResponse, isBusy } from '#/api/client';

/**
 * The server's message for a failed request. Successful responses may have a message, too, which
 * isn't an error.
 */
export function reasonOf(answer: ApiResponse | undefined): string | undefined {
  const { code = 0, msg } = answer ?? {};
  return code !== 0 && typeof msg === 'string' && msg ? msg : undefined;
}

/** The server's error message, or undefined if the server was busy or out of reach. */
export const refusalIn = (answer: ApiResponse | undefined) =>
  isBusy(answer?.code) ? undefined : reasonOf(answer);
