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

/** True when the response was lost. One with unexpected data has the same code, but has arrived. */
const isUnheard = ({ code, status }: ApiResponse) => Number(code) === noAnswer && status !== 200;

/** True when the server has responded with unexpected data, or with none. */
export const isUnexpected = ({ code, status }: ApiResponse) =>
  Number(code) === noAnswer && status === 200;

/**
 * True when the server is busy or out of reach, so that nothing on the page would work. Unexpected
 * data takes away only what was asked for.
 */
export const isDown = (answer: ApiResponse | undefined) =>
  !!answer && (isOverrun(answer.code) || isUnheard(answer));

/** Why data couldn't be updated, or undefined if the server was out of reach. */
export function refusalIn(answer: ApiResponse | undefined) {
  if (!answer || isUnheard(answer)) return undefined;
  return isOverrun(answer.code) ? commonTexts.busy : reasonOf(answer);
}
