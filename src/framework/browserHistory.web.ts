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

/** State of an entry in the browser's history. It survives a reload. */
interface Step {
  pages: OpenPage[];
  /** Keys of what was on top at each entry so far, this one last: a page, or a layer above it. */
  trail: string[];
}

const { history, location } = globalThis;
const longestTrail = 100;

const addressOf = ({ path, query }: OpenPage) => `/${path}${query ? `?${query}` : ''}`;
const stepNow = () => history.state as Step | null;
const areSame = (a: readonly OpenPage[] = [], b: readonly OpenPage[]) =>
  a.length === b.length &&
  a.every(({ key, query }, at) => key === b[at]?.key && query === b[at]?.query);

/** The pages that were open before a reload, otherwise those that the address opens. */
export const initialStack = () =>
  stateOf(stepNow()?.pages ?? pagesOfAddress(location.pathname + location.search));

let arrive: (() => void) | undefined;

/** Goes back by a number of entries; resolves when the browser has arrived there. */
const goBack = (steps: number) =>
  new Promise<void>((resolve) => {
    arrive = resolve;
    history.go(-steps);
  });

/**
 * Keys of the page in view and of the layers above it that can be closed. Each has its own entry.
 */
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
  // The entry's page may have been closed earlier, or a layer may have stayed open.
  followStack();
});

/**
 * Makes the browser's history match the stack. Entries of closed pages and layers are taken back,
 * so that the browser's back button does the same as the header's. Tabs never close: each visit to
 * one is an entry.
 */
async function follow() {
  const pages = currentPages();
  const top = pages.at(-1);
  if (!top) return;
  const trail = [...(stepNow()?.trail ?? [])];
  const isPage = (key = '') => isTabPage(key) || pages.some((page) => page.key === key);
  // A sheet may stay mounted for a moment after its page has closed.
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
  // The first new entry replaces one of those that were closed.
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
 * Updates the browser's history after pages or layers have changed. The timeout joins changes that
 * belong together, such as a sheet that closes while it opens a page. Going back is asynchronous,
 * so updates run one at a time.
 */
export function followStack() {
  following = following.then(async () => {
    await new Promise((resolve) => setTimeout(resolve));
    if (!isThere()) await follow();
  });
}
onLayersChange(followStack);
