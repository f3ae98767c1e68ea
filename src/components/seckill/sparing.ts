import type { ApiResponse } from '#/api/client';
import { isOverrun } from '#/kit/reason';

/** Milliseconds before customers may try again at a busy server, as on the busy page. */
export const busyPause = 15_000;
/** The count on the busy page may begin in the middle of a second, and must not end too early. */
const leeway = 2000;

/** Repeats the response of a busy server for a while instead of asking it again. */
export function sparing<Question extends unknown[], Answer extends ApiResponse<unknown>>(
  ask: (...question: Question) => Promise<Answer>,
) {
  let refusal: { answer: Answer; until: number } | undefined;
  return async (...question: Question): Promise<Answer> => {
    if (refusal && Date.now() < refusal.until) return refusal.answer;
    const until = Date.now() + busyPause - leeway;
    const answer = await ask(...question);
    refusal = isOverrun(answer.code) ? { answer, until } : undefined;
    return answer;
  };
}
