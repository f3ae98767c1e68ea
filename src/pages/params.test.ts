import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import type { ApiResponse } from '#/api/client';
import { type EventName, eventNames } from '#/config/names';
import { type PathOf, type Route, type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { emit, type PageResults } from '#/framework/pageResults';

/** Only accepts `{}` if `Names` is empty. */
type None<Names extends PropertyKey> = Record<Names, never>;

test('the compiler checks the values of events, results and addresses', () => {
  const { events } = AppEvents.getInstance();
  // @ts-expect-error: a text in place of the record
  events.trigger(eventNames.openCategorySoldOutMore, 'tea');
  // @ts-expect-error: no such event
  events.trigger('maizengTip');
  // @ts-expect-error: a result, which the bus doesn't carry
  events.trigger(eventNames.zolveaRemark, 'no ice');
  // @ts-expect-error: an event, which isn't a result
  emit(eventNames.refreshCash);
  // @ts-expect-error: 0 to 3
  emit('FIRST_DATA', 4);
  // @ts-expect-error: mistyped
  url(routes.combo, { shopid: 1 });
  // @ts-expect-error: takes nothing
  url(routes.setting, { id: 1 });
  // @ts-expect-error: beside the name that stands in the route
  url(routes.questionCommon, { id: 1 });
  const reply: ApiResponse<number> = { code: 0, data: 1 };
  // @ts-expect-error: mistyped
  expect(reply.dtaa).toBeUndefined();

  const undeclaredEvents: None<Exclude<EventName, keyof AppEventPayloads | keyof PageResults>> = {};
  const unknownPaths: None<Exclude<keyof RouteParams, PathOf<Route>>> = {};
  expect({ ...undeclaredEvents, ...unknownPaths }).toEqual({});
});
