export interface NextAnswer {
  /** Path of the call, such as "/api/…", or the beginning of it. */
  path: string;
  method?: string;
  /** Number of calls that get this response. */
  times?: number;
  delay?: number;
  /** Breaks the connection instead of responding. */
  none?: boolean;
  status?: number;
  code?: number;
  msg?: string;
  data?: unknown;
  /** Raw body of the response, which need not be JSON. */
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

/** Prepared responses, for what can't be caused in the app, and a record of the calls. */
export class Switches {
  private next: (NextAnswer & { times: number })[] = [];
  calls: SeenCall[] = [];
  /** All responses leave out empty values. `reset` doesn't change this. */
  isSparse = false;

  answer(next: NextAnswer) {
    this.next.push({ times: 1, ...next });
  }

  reset() {
    this.next = [];
    this.calls = [];
  }

  /** Returns a prepared response, or "none" to break the connection. Some only delay the call. */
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
