const frame = 1000 / 60;
/** Points per second. */
const speed = 2000;
const distance = 7000;
const start = { x: 250, y: 700 };

const gestures = {
  wheel: (session) =>
    session.send('Input.synthesizeScrollGesture', {
      ...start,
      yDistance: -distance,
      speed,
      gestureSourceType: 'mouse',
    }),
  /** One long drag that continues above the window, so that the list never stops. */
  finger: async (session) => {
    const touch = (type, ...touchPoints) =>
      session.send('Input.dispatchTouchEvent', { type, touchPoints });
    const sent = [touch('touchStart', start)];
    const began = performance.now();
    for (let moved = 0; moved < distance; ) {
      await new Promise((resolve) => setTimeout(resolve, frame));
      moved = ((performance.now() - began) / 1000) * speed;
      sent.push(touch('touchMove', { ...start, y: start.y - moved }));
    }
    await Promise.all([...sent, touch('touchEnd')]);
  },
};

/** Runs in the page: finds the scrolling element and the element that holds the rows. */
function findList(firstRow) {
  let list = globalThis.bench.rowOf(firstRow);
  while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement;
  let rows = globalThis.bench.rowOf(firstRow);
  while (rows.clientHeight <= list.clientHeight) rows = rows.parentElement;
  globalThis.scrolled = { list, rows };
}

/** Runs in the page: records each frame, and counts those in which part of the list is blank. */
function watchFrames() {
  const { list, rows } = globalThis.scrolled;
  const { top, bottom } = list.getBoundingClientRect();
  const topOf = (element) => element.getBoundingClientRect().top;
  const bottomOf = (element) => element.getBoundingClientRect().bottom;
  const above = rows.previousElementSibling;
  /** Rows outside the drawn range don't exist. A header may stand above the rows, and there is padding below. */
  const isBlank = () => {
    const isBelow = topOf(rows.firstElementChild) > top;
    const end = Math.min(bottom, bottomOf(rows) - 120);
    return (isBelow && above && bottomOf(above) < top) || bottomOf(rows.lastElementChild) < end;
  };
  const noted = { times: [], blank: 0 };
  globalThis.noted = noted;
  const note = (time) => {
    noted.times.push(time);
    if (isBlank()) noted.blank += 1;
    if (globalThis.noted) requestAnimationFrame(note);
  };
  requestAnimationFrame(note);
}

/** Scrolls by each gesture in turn; measures the percentage of dropped frames and the number of blank ones. */
export async function scrollOn(page, firstRow) {
  // Without a query like this one before, the browser drops a fifth of the frames on any page.
  await page
    .getByRole('button', { name: new RegExp(`^${firstRow}`) })
    .first()
    .waitFor();
  const session = await page.context().newCDPSession(page);
  await page.evaluate(findList, firstRow);
  const figures = {};
  for (const [name, move] of Object.entries(gestures)) {
    await page.evaluate(watchFrames);
    await move(session);
    const { times, blank } = await page.evaluate(() => {
      const { noted } = globalThis;
      globalThis.noted = null;
      return noted;
    });
    const due = Math.round((times.at(-1) - times[0]) / frame);
    figures[name] = { dropped: (100 * Math.max(0, due - (times.length - 1))) / due, blank };
    await page.waitForTimeout(500);
  }
  return figures;
}
