/** The world's time: it goes on from wherever it is set. */
export class Clock {
  private offset = 0;

  now() {
    return Date.now() + this.offset;
  }

  /** "20260501", with which the numbers of orders begin. */
  today = () => new Date(this.now()).toISOString().slice(0, 10).replaceAll('-', '');

  /** Null: the real time again. */
  set(now: number | null) {
    this.offset = now === null ? 0 : now - Date.now();
  }

  reset() {
    this.set(null);
  }
}
