import { useEffect, useState } from 'react';
import { serverRoot } from '#/config/settings';

/** How the lists in view are asked for anew. */
const lists = new Set<() => unknown>();

/** A list that the stand-in server keeps, the newest first. */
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

/** Turns a switch of the stand-in server, and shows at once what that has changed. */
export async function control<T>(path: string, body: object): Promise<Partial<T>> {
  const request = { method: 'POST', body: JSON.stringify(body) };
  const response = await fetch(`${serverRoot}/control/${path}`, request).catch(() => undefined);
  for (const load of lists) load();
  return response?.ok ? response.json() : {};
}
