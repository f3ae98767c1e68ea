/**
 * On a slow line, data goes first: pictures wait until no call is under way, and then load few at a
 * time. On a fast line, no picture waits.
 */

/** Milliseconds in which a fast line answers. */
const fast = 300;
/** Milliseconds after which a call or a picture that hasn't come no longer keeps others waiting. */
const longest = 15_000;
/** Milliseconds after an answer, which often leads to the next call. */
const pause = 100;
const mostAtOnce = 2;

const calls = new Set<object>();
/** What starts each waiting picture, and how much the customer wants it at the moment. */
const waiting = new Map<() => void, () => number>();
const loading = new Set<() => void>();
/** Addresses of pictures that have loaded. Phones and browsers keep these pictures. */
export const loaded = new Set<string>();

/** In a browser, the page itself was the first answer, unless it came from the cache. */
const firstAnswers = () =>
  ((performance.getEntriesByType?.('navigation') ?? []) as PerformanceNavigationTiming[])
    .filter(({ transferSize }) => transferSize)
    .map(({ requestStart, responseEnd }) => responseEnd - requestStart);

/** Milliseconds that the last answers took. A single one may be slow for another reason. */
let latest = firstAnswers();

const isFast = () => latest.some((time) => time < fast);

/** Whether a picture needs no turn. One with a `data:` address has already come with an answer. */
export const mayLoadAtOnce = (uri: string) =>
  isFast() || uri.startsWith('data:') || loaded.has(uri);

const isFree = () => isFast() || (!calls.size && loading.size < mostAtOnce);

function goOn() {
  if (!isFree()) return;
  const wanted = [...waiting].map(([start, rank]) => ({ start, rank: rank() }));
  for (const { start } of wanted.sort((one, other) => other.rank - one.rank)) {
    if (!isFree()) return;
    waiting.delete(start);
    loading.add(start);
    start();
  }
}

/** Lets pictures wait for the answer of a call. */
export function holdPictures(answer: Promise<unknown>) {
  const began = Date.now();
  const end = () => {
    clearTimeout(timer);
    calls.delete(end);
    if (isFast()) goOn();
    else setTimeout(goOn, pause);
  };
  const timer = setTimeout(end, longest);
  calls.add(end);
  answer.then(() => {
    latest = [Date.now() - began, ...latest].slice(0, 3);
    end();
  }, end);
}

/**
 * Calls `start` when a picture may load, first those with the highest `rank`. The returned function
 * must be called when it has loaded or is no longer wanted.
 */
export function takePictureTurn(start: () => void, rank = () => 0) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const end = () => {
    clearTimeout(timer);
    waiting.delete(begin);
    // When a page closes, its other pictures leave, too. Comparing them before would delay the next page.
    if (loading.delete(begin)) setTimeout(goOn);
  };
  const begin = () => {
    timer = setTimeout(end, longest);
    start();
  };
  waiting.set(begin, rank);
  goOn();
  return end;
}
