import { useEffect, useState } from 'react';
import { serverRoot } from '../config/settings';

/** A list that the stand-in server keeps, the newest first. */
export function useServerList<T>(name: string) {
  const [list, setList] = useState<T[]>([]);
  useEffect(() => {
    const timer = setInterval(async () => {
      const response = await fetch(`${serverRoot}/control/${name}`).catch(() => undefined);
      if (response?.ok) setList((await response.json()).reverse());
    }, 2000);
    return () => clearInterval(timer);
  }, [name]);
  return list;
}

/** Turns a switch of the stand-in server. */
export const control = (path: string, body: object) =>
  void fetch(`${serverRoot}/control/${path}`, { method: 'POST', body: JSON.stringify(body) });
