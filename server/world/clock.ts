/** The stand-in's clock. It can be set to any time and runs on from there. */
export class Clock {
  private offset = 0;

  now() {
    return Date.now() + this.offset;
  }

  /** The date as in order numbers: "20260501". */
  today = () => new Date(this.now()).toISOString().slice(0, 10).replaceAll('-', '');

  /** Null returns to the real time. */
  set(now: number | null) {
    this.offset = now === null ? 0 : now - Date.now();
  }

  reset() {
    this.set(null);
  }
}
