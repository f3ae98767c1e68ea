import { useEffect, useState } from 'react';
import { usePageShow, useReconnect } from '#/framework/shown';
import { Answer } from './Answer';

/**
 * A record that a part of a page can do without: errors aren't shown. The first `ask` is repeated
 * each time the page is shown. Only for use in an `observer`.
 */
export function useAnswer<T>(...parts: ConstructorParameters<typeof Answer<T>>): Answer<T> {
  const [answer] = useState(() => new Answer<T>(...parts));
  usePageShow(() => void answer.load());
  useReconnect(() => void answer.load(), answer.hasFailed);
  useEffect(() => answer.forget, [answer]);
  return answer;
}
