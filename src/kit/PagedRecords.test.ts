import type { ApiResponse } from '#/api/client';
import { slowAfter } from '#/api/turns';
import { dice } from '#/testing/numbers';
import { PagedRecords, type RecordsPage } from './PagedRecords';

type Answer = ApiResponse<RecordsPage<number>>;
const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1);

const tick = () => new Promise((resolve) => setImmediate(resolve));

/** Serves a list in pages of 3. While `hold` is set, responses wait in `held`. */
function serve(records: number[], isCounted = true, hasPages = true) {
  const server = {
    records,
    asked: [] as number[],
    fails: 0,
    hold: false,
    held: [] as (() => void)[],
    ask: async (page: number, size: number): Promise<Answer> => {
      server.asked.push(page);
      const part = server.records.slice((page - 1) * size, page * size);
      const total = server.records.length;
      const pages = hasPages ? Math.ceil(total / size) : undefined;
      if (server.hold) await new Promise<void>((resolve) => server.held.push(resolve));
      if (server.fails-- > 0) return { code: 600 };
      return { code: 0, data: isCounted ? { records: part, pages, total } : part };
    },
  };
  const list = new PagedRecords<number>(
    (page, size) => server.ask(page, size),
    (id) => id,
    3,
  );
  const toTheEnd = async () => {
    for (let turn = 0; turn < 10 && !list.isComplete; turn += 1) await list.loadMore();
    return list.records;
  };
  return { server, list, toTheEnd };
}

test.each<[counts: string, count: number, pages: number[]]>([
  ['pages, total', 7, [1, 2, 3]],
  ['pages, total', 6, [1, 2]],
  ['pages, total', 0, [1]],
  ['total', 7, [1, 2, 3]],
  ['total', 6, [1, 2]],
  // Without any count, only an empty page marks the end.
  ['', 7, [1, 2, 3, 4]],
  ['', 0, [1]],
])('sent counts: "%s", %i records: requests pages %p', async (counts, count, pages) => {
  const { server, toTheEnd } = serve(upTo(count), !!counts, counts.includes('pages'));
  expect(await toTheEnd()).toEqual(upTo(count));
  expect(server.asked).toEqual(pages);
});

test.each<[string, number[], boolean?]>([
  ['one', [2]],
  ['a whole page', [1, 2, 3]],
  ['more than a page', [1, 2, 4, 5]],
  ['all that are here', [1, 2, 3, 4, 5, 6]],
  ['one of an uncounted list', [2], false],
])('%s deleted: the rest moves up, and none is skipped', async (_, gone, isCounted = true) => {
  const { server, list, toTheEnd } = serve(upTo(12), isCounted);
  await list.loadMore();
  await list.loadMore();
  for (const id of gone) {
    server.records = server.records.filter((other) => other !== id);
    list.remove(id);
  }
  expect(await toTheEnd()).toEqual(server.records);
});

test('new records at the top cause no duplicates, and the list continues', async () => {
  const { server, list, toTheEnd } = serve(upTo(7));
  await list.loadMore();
  server.records = [10, 11, 12, ...server.records];
  await list.loadMore();
  expect(list.records).toEqual([1, 2, 3, 4, 5, 6]);
  expect(await toTheEnd()).toEqual(upTo(7));
});

test('loading continues after errors, and a failed refresh keeps the list', async () => {
  const { server, list, toTheEnd } = serve(upTo(7));
  server.fails = 2;
  await list.loadMore();
  expect([list.hasFailed, list.obstacle?.code]).toEqual([true, 600]);
  await list.loadMore();
  expect(list.hasFailed).toBe(true);
  await list.loadMore();
  expect([list.hasFailed, list.obstacle]).toEqual([false, undefined]);

  server.fails = 1;
  expect(await list.refresh()).toBe(false);
  expect([list.hasFailed, list.records]).toEqual([false, [1, 2, 3]]);
  expect(await toTheEnd()).toEqual(upTo(7));
});

test('an empty list that failed to refresh loads at the next attempt', async () => {
  const { server, list, toTheEnd } = serve([]);
  await list.loadMore();
  server.records = upTo(7);
  server.fails = 1;
  expect([await list.refresh(), list.hasFailed]).toEqual([false, true]);
  await list.loadMore();
  expect([list.hasFailed, await toTheEnd()]).toEqual([false, upTo(7)]);
});

test('a response without data keeps the list', async () => {
  const { server, list } = serve(upTo(3));
  await list.loadMore();
  server.ask = async () => ({ code: 0 });
  expect([await list.refresh(), list.records]).toEqual([false, [1, 2, 3]]);
});

test('a response to an earlier request is ignored', async () => {
  const { server, list } = serve(upTo(7));
  await list.loadMore();
  server.hold = true;
  const more = list.loadMore();
  await tick();
  server.records = [20, 21, 22, 23];
  const other = list.restart();
  expect(list.records).toEqual([]);
  await tick();
  const [answerMore, answerOther] = server.held;
  answerOther?.();
  await other;
  jest.advanceTimersByTime(slowAfter);
  await more;
  answerMore?.();
  await tick();
  expect([list.records, list.hasFailed]).toEqual([[20, 21, 22], false]);
});

test('a refresh keeps the loaded length, runs once at a time, and the list continues after it', async () => {
  const { server, list, toTheEnd } = serve(upTo(16));
  await list.loadMore();
  await list.loadMore();
  server.hold = true;
  server.records = [20, ...server.records];
  const refreshes = [list.refresh(), list.refresh()];
  await tick();
  void list.loadMore();
  expect(list.records).toEqual(upTo(6));
  server.hold = false;
  server.held[0]?.();
  await Promise.all(refreshes);
  // Scrolling during a refresh loads the next page afterwards.
  expect(list.records).toEqual([20, ...upTo(8)]);
  expect(server.asked).toEqual([1, 2, 1, 3]);
  expect(await toTheEnd()).toEqual(server.records);
});

test('an empty list requests a single page, even if its end is visible at once', async () => {
  const { server, list } = serve(upTo(12));
  const refresh = list.refresh();
  await list.loadMore();
  await refresh;
  expect(server.asked).toEqual([1]);
});

test('a record deleted during a request doesn’t come back', async () => {
  const { server, list, toTheEnd } = serve(upTo(8));
  await list.loadMore();
  server.hold = true;
  const refresh = list.refresh();
  await tick();
  server.records = server.records.filter((id) => id !== 2);
  list.remove(2);
  server.hold = false;
  server.held[0]?.();
  await refresh;
  expect(list.records).toEqual([1, 3, 4]);
  expect(await toTheEnd()).toEqual([1, 3, 4, 5, 6, 7, 8]);
});

test('records that moved up after deletions elsewhere are found', async () => {
  const { server, list, toTheEnd } = serve(upTo(12));
  await list.loadMore();
  await list.loadMore();
  server.records = server.records.filter((id) => id !== 2 && id !== 5);
  expect(await toTheEnd()).toEqual(server.records);
});

test('a failed refresh marks the list as outdated until one succeeds, and unchanged records keep their identity', async () => {
  let answer: Answer | undefined;
  const drink = (id: number, state: string) => ({ id, state });
  const list = new PagedRecords<ReturnType<typeof drink>>(
    async () => (answer ?? { code: 600 }) as never,
    ({ id }) => id,
  );
  answer = { code: 0, data: [drink(1, 'made'), drink(2, 'made')] as never };
  await list.loadMore();
  const [first, second] = list.records;
  answer = undefined;
  await list.refresh();
  expect([list.isOutOfDate, list.records]).toEqual([true, [first, second]]);
  answer = { code: 0, data: [drink(1, 'ready'), drink(2, 'made')] as never };
  await list.refresh();
  expect([list.isOutOfDate, list.records[0]]).toEqual([false, drink(1, 'ready')]);
  expect(list.records[1]).toBe(second);
});

test('a lost response keeps nobody waiting', async () => {
  const { server, list } = serve(upTo(7));
  await list.loadMore();
  server.hold = true;
  const lost = list.refresh();
  await tick();
  const more = list.loadMore();
  server.hold = false;
  jest.advanceTimersByTime(slowAfter);
  expect([await lost, list.isOutOfDate]).toEqual([false, true]);
  await more;
  expect(list.records).toEqual(upTo(6));
  expect([await list.refresh(), list.isOutOfDate]).toEqual([true, false]);
});

test.each<[string, number]>([
  ['response', 0],
  ['failure', 1],
])('a late %s doesn’t replace newer records', async (_, fails) => {
  const { server, list } = serve(upTo(3));
  server.hold = true;
  void list.refresh();
  await tick();
  jest.advanceTimersByTime(slowAfter);
  server.hold = false;
  server.records = [20, 21];
  await list.refresh();
  server.fails = fails;
  server.held[0]?.();
  await tick();
  expect([list.records, list.isOutOfDate]).toEqual([[20, 21], false]);
});

test('late responses count as long as there are no newer ones', async () => {
  const { server, list } = serve(upTo(7));
  await list.loadMore();
  server.hold = true;
  const more = list.loadMore();
  await tick();
  jest.advanceTimersByTime(slowAfter);
  await more;
  expect(list.hasFailed).toBe(true);
  const refresh = list.refresh();
  await tick();
  const [answerMore, answerRefresh] = server.held;
  answerMore?.();
  await tick();
  expect([list.records, list.hasFailed]).toEqual([upTo(6), false]);
  // It was asked for a single page, before there were two.
  server.hold = false;
  answerRefresh?.();
  expect([await refresh, list.records]).toEqual([true, upTo(6)]);
});

test('after a late refresh, a page whose response is lost loads again', async () => {
  const { server, list } = serve(upTo(7));
  await list.loadMore();
  server.hold = true;
  for (const load of [() => list.loadMore(), () => list.refresh()]) {
    const request = load();
    await tick();
    jest.advanceTimersByTime(slowAfter);
    await request;
  }
  server.hold = false;
  server.held[1]?.();
  await tick();
  expect([list.records, list.hasFailed]).toEqual([upTo(6), false]);
});

/** A list and its server, on which random things happen in an order that the seed decides. */
function play(seed: number) {
  const roll = dice(seed);
  const isCounted = roll(3) > 0;
  /** Like received gift cards that were given away, some records are left out on the way. */
  const isListed = roll(2) ? () => true : (id: number) => id % 3 > 0;
  let stock = upTo(roll(14)).reverse();
  let newest = 100;
  let isFiltered = false;
  let mayFail = true;
  const gone = new Set<number>();
  /** Everything that the server still has to answer. */
  const waiting: (() => void)[] = [];

  const matching = () => stock.filter((id) => !isFiltered || id % 2 === 0);
  const answer = (page: number, size: number): Answer => {
    const all = matching();
    const records = all.slice((page - 1) * size, page * size).filter(isListed);
    const counts = { total: all.length, pages: Math.ceil(all.length / size) };
    return { code: 0, data: isCounted ? { records, ...counts } : records };
  };
  const list = new PagedRecords<number>(
    async (page, size) => {
      // What happens before the response arrives may be in it or not.
      const early = roll(2) ? answer(page, size) : undefined;
      const fails = mayFail && roll(5) === 0;
      await new Promise<void>((resolve) => waiting.push(resolve));
      return fails ? { code: 600 } : (early ?? answer(page, size));
    },
    (id) => id,
    3,
  );

  const drop = (id?: number) => {
    stock = stock.filter((other) => other !== id);
  };
  const respond = () => waiting.splice(roll(waiting.length || 1), 1)[0]?.();
  const events = [
    respond,
    respond,
    respond,
    function add() {
      newest += 1;
      stock = [newest, ...stock];
    },
    function deleteElsewhere() {
      drop(stock[roll(stock.length || 1)]);
    },
    function deleteHere() {
      const id = list.records[roll(list.records.length || 1)];
      if (id === undefined) return;
      drop(id);
      waiting.push(() => {
        gone.add(id);
        list.remove(id);
      });
    },
    function scroll() {
      if (!list.hasFailed) void list.loadMore();
    },
    function retry() {
      if (list.hasFailed) void list.loadMore();
    },
    function goOnWaiting() {
      if (!roll(3)) jest.advanceTimersByTime(slowAfter);
    },
    function comeBack() {
      void list.refresh();
    },
    function filter() {
      if (roll(3)) return;
      isFiltered = !isFiltered;
      void list.restart();
    },
  ];

  return {
    list,
    isCounted,
    gone,
    expected: () => matching().filter(isListed),
    async happen() {
      events[roll(events.length)]?.();
      await tick();
    },
    /** Nothing fails any more, and everything is answered. */
    async settle<R>(request?: Promise<R>) {
      mayFail = false;
      for (await tick(); waiting.length; await tick()) respond();
      return request;
    },
  };
}

test('whatever happens in whatever order, the list shows what the server has', async () => {
  for (let seed = 1; seed <= 600; seed += 1) {
    const { list, isCounted, gone, expected, happen, settle } = play(seed);
    for (let count = 0; count < 40; count += 1) {
      await happen();
      const { records } = list;
      expect([seed, new Set(records).size]).toEqual([seed, records.length]);
      expect([seed, records.filter((id) => gone.has(id))]).toEqual([seed, []]);
    }
    await settle();
    const { records } = list;
    if (isCounted) {
      const [first = 0, last = 0] = [records[0], records.at(-1)];
      const between = expected().filter((id) => id <= first && id >= last);
      expect([seed, records]).toEqual([seed, expect.arrayContaining(between)]);
    }

    expect([seed, await settle(list.refresh())]).toEqual([seed, true]);
    const { length } = list.records;
    expect([seed, list.records]).toEqual([seed, expected().slice(0, length)]);
    await settle(list.refresh());
    expect([seed, list.records.length]).toEqual([seed, length]);

    for (let turn = 0; turn < 20 && !list.isComplete; turn += 1) await settle(list.loadMore());
    expect([seed, list.records]).toEqual([seed, expected()]);
  }
});
