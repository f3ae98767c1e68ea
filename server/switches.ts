export interface NextAnswer {
  /** The call's path on the server, "/api/…", or its beginning. */
  path: string;
  method?: string;
  /** How many calls it answers. */
  times?: number;
  delay?: number;
  /** The connection breaks. */
  none?: boolean;
  status?: number;
  code?: number;
  msg?: string;
  data?: unknown;
  /** The answer's body as it is, which need not be JSON. */
  text?: string;
}

export interface SeenCall {
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: unknown;
}

const changesAnswer = ({ none, status, code, data, text }: NextAnswer) =>
  none || [status, code, data, text].some((part) => part !== undefined);

/** What can't be brought about by tapping: the next answers of a call. And what was asked. */
export class Switches {
  private next: (NextAnswer & { times: number })[] = [];
  calls: SeenCall[] = [];
  /** Every answer says as little as it may. No reset ends that. */
  isSparse = false;

  answer(next: NextAnswer) {
    this.next.push({ times: 1, ...next });
  }

  reset() {
    this.next = [];
    this.calls = [];
  }

  /** Answers in the place of the world, "none" to break the connection; or only waits, or does nothing. */
  async meddle(method: string, path: string): Promise<Response | 'none' | undefined> {
    const found = this.next.find(
      (next) => path.startsWith(next.path) && (next.method ?? method) === method,
    );
    if (!found) return undefined;
    found.times -= 1;
    if (found.times <= 0) this.next = this.next.filter((next) => next !== found);
    if (found.delay) await new Promise((resolve) => setTimeout(resolve, found.delay));
    if (!changesAnswer(found)) return undefined;
    if (found.none) return 'none';
    const { status = 200, msg, data, text } = found;
    const code = found.code ?? (data === undefined ? undefined : 0);
    return text === undefined
      ? Response.json({ code, msg, data }, { status })
      : new Response(text, { status });
  }
}
