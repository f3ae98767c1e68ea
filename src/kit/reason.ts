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

/**
 * True when the server is busy or out of reach, so that nothing on the page would work. A response
 * with unexpected data has the same code as a lost one, but takes away only what it was asked for.
 */
export const isDown = (answer: ApiResponse | undefined) =>
  isOverrun(answer?.code) || (Number(answer?.code) === noAnswer && !refusalIn(answer));

/** Why data couldn't be updated, or undefined if the server was out of reach. */
export function refusalIn(answer: ApiResponse | undefined) {
  const reason = reasonOf(answer);
  // The code alone can't tell: a response with unexpected data has the same one.
  if (reason === commonTexts.noAnswer) return undefined;
  return isOverrun(answer?.code) ? commonTexts.busy : reason;
}
