import { useEffect, useState } from 'react';
import { serverRoot } from '#/config/settings';

/** Functions that reload the lists in view. */
const lists = new Set<() => unknown>();

/** Reads a list of the stand-in server every two seconds, the newest entry first. */
export function useServerList<T>(name: string) {
  const [list, setList] = useState<T[]>([]);
  useEffect(() => {
    const load = async () => {
      const response = await fetch(`${serverRoot}/control/${name}`).catch(() => undefined);
      if (response?.ok) setList((await response.json()).reverse());
    };
    const timer = setInterval(load, 2000);
    lists.add(load);
    return () => {
      clearInterval(timer);
      lists.delete(load);
    };
  }, [name]);
  return list;
}

/** Sends a command to the stand-in server, then reloads the lists in view. */
export async function control<T>(path: string, body: object): Promise<Partial<T>> {
  const request = { method: 'POST', body: JSON.stringify(body) };
  const response = await fetch(`${serverRoot}/control/${path}`, request).catch(() => undefined);
  for (const load of lists) load();
  return response?.ok ? response.json() : {};
}
