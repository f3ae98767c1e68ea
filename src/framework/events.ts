// biome-ignore lint/suspicious/noExplicitAny: each name has values of its own
type Handler = (...values: any[]) => void;

/**
 * Named events between parts of the app that don't know each other. `Events` lists the values of
 * each.
 */
export class EventEmitter<Events extends Record<keyof Events, unknown[]>> {
  private handlers = new Map<keyof Events, Set<Handler>>();

  on<Name extends keyof Events>(name: Name, handler: (...values: Events[Name]) => void) {
    const handlers = this.handlers.get(name) ?? new Set();
    this.handlers.set(name, handlers.add(handler));
    return { remove: () => this.off(name, handler) };
  }

  /** Without a handler, all handlers of the name are removed. */
  off<Name extends keyof Events>(name: Name, handler?: (...values: Events[Name]) => void) {
    if (handler) this.handlers.get(name)?.delete(handler);
    else this.handlers.delete(name);
  }

  /** Returns whether anybody was listening. */
  trigger<Name extends keyof Events>(name: Name, ...values: Events[Name]) {
    const handlers = [...(this.handlers.get(name) ?? [])];
    for (const handler of handlers) handler(...values);
    return handlers.length > 0;
  }
}
