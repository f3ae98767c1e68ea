import { onLayersChange, openLayers } from '#/platform/openLayers';
import { isTabPage } from './setup';
import {
  currentPages,
  keyInView,
  type OpenPage,
  pagesOfAddress,
  showPages,
  stateOf,
} from './stack';

/** What the browser keeps of each step, also over a reload. */
interface Step {
  pages: OpenPage[];
  /** What was uppermost at each step so far, this one last: a page, or a sheet or box over it. */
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

/** The page in view and what lies open over it: a step back for each. */
function stepsInView() {
  const top = keyInView();
  const over = openLayers().filter(({ page, close }) => page === top && close);
  return top === undefined ? [] : [top, ...over.map(({ id }) => id)];
}

globalThis.addEventListener?.('popstate', () => {
  if (arrive) {
    arrive();
    arrive = undefined;
    return;
  }
  const { pages, trail = [] } = stepNow() ?? {};
  const wanted = pages ?? pagesOfAddress(location.pathname + location.search);
  if (areSame(wanted, currentPages())) {
    const left = openLayers().filter(({ id }) => stepsInView().includes(id) && !trail.includes(id));
    for (const { close } of left.reverse()) close?.();
  } else void showPages(wanted);
  // Something may have closed before, or have stayed open.
  followStack();
});

/**
 * Brings the browser to where the stack is. Steps to what was closed are taken back, so that the browser's
 * way back is the header's. Tabs never close: each visit is a step.
 */
async function follow() {
  const pages = currentPages();
  const top = pages.at(-1);
  if (!top) return;
  const trail = [...(stepNow()?.trail ?? [])];
  const isPage = (key = '') => isTabPage(key) || pages.some((page) => page.key === key);
  // A sheet may be drawn for a moment longer than its page is open.
  const isOpen = (key: string) =>
    isPage(key) || openLayers().some(({ id, page }) => id === key && isPage(page));
  const before = trail.length;
  while (trail.length && !isOpen(trail.at(-1) ?? '')) trail.pop();
  const closed = before - trail.length;
  const inView = stepsInView();
  const missing = inView.slice(inView.lastIndexOf(trail.at(-1) ?? '') + 1);

  const add = (key?: string): Step => {
    if (key !== undefined) trail.push(key);
    return { pages, trail: trail.slice(-longestTrail) };
  };
  // The first new step takes the place of one that was closed.
  if (closed > 0 || before === 0 || !missing.length) {
    const back = missing.length ? closed - 1 : closed;
    if (back > 0 && back < before) await goBack(back);
    history.replaceState(add(missing.shift()), '', addressOf(top));
  }
  for (const key of missing) history.pushState(add(key), '', addressOf(top));
}

const isThere = () =>
  areSame(stepNow()?.pages, currentPages()) && stepNow()?.trail.at(-1) === stepsInView().at(-1);

let following = Promise.resolve();

/**
 * What is open has changed. A page and the sheet that led to it change one after the other, and the browser hears
 * of both at once. A step back takes it a moment, and the next change waits for it.
 */
export function followStack() {
  following = following.then(async () => {
    await new Promise((resolve) => setTimeout(resolve));
    if (!isThere()) await follow();
  });
}
onLayersChange(followStack);
