import { isTabPage } from './setup';
import { currentPages, type OpenPage, pagesOfAddress, showPages, stateOf } from './stack';

/** What the browser keeps of each step, also over a reload. */
interface Step {
  pages: OpenPage[];
  /** The page in view at each step so far, this one last. */
  trail: string[];
}

const { history, location } = globalThis;
const longestTrail = 100;

const addressOf = ({ path, query }: OpenPage) => `/${path}${query ? `?${query}` : ''}`;
const stepNow = () => history.state as Step | null;
const areSame = (a: readonly OpenPage[] = [], b: readonly OpenPage[]) =>
  a.length === b.length &&
  a.every(({ key, query }, at) => key === b[at]?.key && query === b[at]?.query);

/** After a reload the pages that were open, else what the address names. */
export const initialStack = () =>
  stateOf(stepNow()?.pages ?? pagesOfAddress(location.pathname + location.search));

let arrive: (() => void) | undefined;

/** Goes back by so many steps, and answers when the browser is there. */
const goBack = (steps: number) =>
  new Promise<void>((resolve) => {
    arrive = resolve;
    history.go(-steps);
  });

globalThis.addEventListener?.('popstate', () => {
  if (arrive) {
    arrive();
    arrive = undefined;
    return;
  }
  showPages(stepNow()?.pages ?? pagesOfAddress(location.pathname + location.search));
});

/**
 * Brings the browser to where the stack is. Steps to pages that were closed are taken back, so that the
 * browser's way back is the header's. Tabs never close: each visit is a step.
 */
async function follow() {
  const pages = currentPages();
  const top = pages.at(-1);
  if (!top) return;
  const trail = [...(stepNow()?.trail ?? [])];
  const isOpen = (key: string) => isTabPage(key) || pages.some((page) => page.key === key);
  const before = trail.length;
  while (trail.length && !isOpen(trail.at(-1) ?? '')) trail.pop();
  const closed = before - trail.length;
  const isThere = trail.at(-1) === top.key;

  if (!isThere) trail.push(top.key);
  const step: Step = { pages, trail: trail.slice(-longestTrail) };
  const isNew = !isThere && closed === 0 && before > 0;
  if (isNew) return history.pushState(step, '', addressOf(top));
  const back = isThere ? closed : closed - 1;
  if (back > 0 && back < before) await goBack(back);
  history.replaceState(step, '', addressOf(top));
}

let following = Promise.resolve();

/** The stack has changed. A step back takes the browser a moment, and the next change waits for it. */
export function followStack() {
  following = following.then(async () => {
    if (!areSame(stepNow()?.pages, currentPages())) await follow();
  });
}
