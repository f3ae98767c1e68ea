// biome-ignore lint/suspicious/noExplicitAny: each name has values of its own
type Handler = (...values: any[]) => void;

/** Named events between parts of the app that don't know each other. */
export class EventEmitter {
  private handlers = new Map<string, Set<Handler>>();

  /** The answer ends this one subscription. */
  on<V extends unknown[]>(name: string, handler: (...values: V) => void) {
    const handlers = this.handlers.get(name) ?? new Set();
    this.handlers.set(name, handlers.add(handler));
    return { remove: () => this.off(name, handler) };
  }

  /** Without a handler, every handler of the name goes. */
  off<V extends unknown[]>(name: string, handler?: (...values: V) => void) {
    if (handler) this.handlers.get(name)?.delete(handler);
    else this.handlers.delete(name);
  }

  trigger(name: string, ...values: unknown[]) {
    for (const handler of [...(this.handlers.get(name) ?? [])]) handler(...values);
  }
}
