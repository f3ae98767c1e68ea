// biome-ignore lint/suspicious/noExplicitAny: each name has values of its own
type Handler = (...values: any[]) => void;

/** Named events between parts of the app that don't know each other. `Events` says which values each carries. */
export class EventEmitter<Events extends Record<keyof Events, unknown[]>> {
  private handlers = new Map<keyof Events, Set<Handler>>();

  /** The answer ends this one subscription. */
  on<Name extends keyof Events>(name: Name, handler: (...values: Events[Name]) => void) {
    const handlers = this.handlers.get(name) ?? new Set();
    this.handlers.set(name, handlers.add(handler));
    return { remove: () => this.off(name, handler) };
  }

  /** Without a handler, every handler of the name goes. */
  off<Name extends keyof Events>(name: Name, handler?: (...values: Events[Name]) => void) {
    if (handler) this.handlers.get(name)?.delete(handler);
    else this.handlers.delete(name);
  }

  /** Answers whether anybody has heard it. */
  trigger<Name extends keyof Events>(name: Name, ...values: Events[Name]) {
    const handlers = [...(this.handlers.get(name) ?? [])];
    for (const handler of handlers) handler(...values);
    return handlers.length > 0;
  }
}
