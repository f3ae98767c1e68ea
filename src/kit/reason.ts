import { type ApiResponse, isBusy, noAnswer } from '#/api/client';
import { commonTexts } from '#/texts/common';

/**
 * The server's message for a failed request. Successful responses may have a message, too, which
 * isn't an error.
 */
export function reasonOf(answer: ApiResponse | undefined): string | undefined {
  const { code = 0, msg } = answer ?? {};
  return code !== 0 && typeof msg === 'string' && msg ? msg : undefined;
}

/** True when the server has responded that it is busy or fails. */
export const isOverrun = (code: unknown) => isBusy(code) && Number(code) !== noAnswer;

/** Why data couldn't be updated, or undefined if the server was out of reach. */
export function refusalIn(answer: ApiResponse | undefined) {
  const reason = reasonOf(answer);
  // The code alone can't tell: a response with unexpected data has the same one.
  if (reason === commonTexts.noAnswer) return undefined;
  return isOverrun(answer?.code) ? commonTexts.busy : reason;
}
