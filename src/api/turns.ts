import { rest } from '#/utils/asyncUtil';

interface Turn<Answer> {
  askedAt: number;
  answer: Promise<Answer>;
  /** Ends a moment after the call has failed. */
  pause?: Promise<void>;
}

type Turns = Map<string, Turn<{ code: number | string }>>;

/** Milliseconds after which the customer may ask again although a response is still awaited. */
export const slowAfter = 8000;

/** Milliseconds before a failed call is sent again. An action may have succeeded nevertheless. */
export const pauses = { question: 1000, action: 3000 };

/** The latest calls, until they have succeeded or their pause is over. */
export const questions: Turns = new Map();
export const actions: Turns = new Map();

/**
 * Sends a call, unless the same one is under way: then both get its response. After a failure, the
 * next one waits a moment, so that customers who tap again and again don't overrun the server.
 */
export function takeTurn<Answer extends { code: number | string }>(
  what: string,
  /** `isShared`: two at a time would do harm, so that even a late response is waited for. */
  { acts, isShared }: { acts: boolean; isShared: boolean },
  send: () => Promise<Answer>,
): Promise<Answer> {
  const turns = (acts ? actions : questions) as Map<string, Turn<Answer>>;
  const last = turns.get(what);
  const isAwaited = isShared || Date.now() - Number(last?.askedAt) < slowAfter;
  if (last && !last.pause && isAwaited) return last.answer;

  const answer = last?.pause ? last.pause.then(send) : send();
  const turn: Turn<Answer> = { askedAt: Date.now(), answer };
  turns.set(what, turn);
  const end = () => {
    if (turns.get(what) === turn) turns.delete(what);
  };
  void answer.then(({ code }) => {
    if (acts) forgetQuestions(code === 0);
    // Code -1: nothing was sent.
    const pause = code === 0 || code === -1 ? 0 : pauses[acts ? 'action' : 'question'];
    if (pause) turn.pause = rest(pause).then(end);
    else end();
  }, end);
  return answer;
}

/**
 * Responses to questions that were asked before an action may be outdated. The pauses of failed
 * questions only end if the action has succeeded.
 */
function forgetQuestions(hasSucceeded: boolean) {
  for (const [what, { pause }] of questions) {
    if (hasSucceeded || !pause) questions.delete(what);
  }
}
