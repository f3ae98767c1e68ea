import type { ApiResponse } from '#/api/client';

/** The client's word for an answer that says nothing, a failure too. */
const unsaid = 'success';

/** What the server says of a call that failed. What it says of one that went well is no reason. */
export function reasonOf(answer: ApiResponse | undefined): string | undefined {
  const { code = 0, msg } = answer ?? {};
  return code !== 0 && typeof msg === 'string' && msg && msg !== unsaid ? msg : undefined;
}
