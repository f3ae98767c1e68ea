/** The world's time: it goes on from wherever it is set. */
export class Clock {
  private offset = 0;

  now() {
    return Date.now() + this.offset;
  }

  /** Null: the real time again. */
  set(now: number | null) {
    this.offset = now === null ? 0 : now - Date.now();
  }

  reset() {
    this.set(null);
  }
}
