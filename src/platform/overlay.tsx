import { Fragment, type ReactNode, useSyncExternalStore } from 'react';

type Close<T> = (answer: T) => void;
interface Overlay {
  id: number;
  draw: () => ReactNode;
}

let overlays: Overlay[] = [];
let lastId = 0;
const watchers = new Set<() => void>();

function change(next: Overlay[]) {
  overlays = next;
  for (const watch of watchers) watch();
}

/** Draws something above every page until it closes itself with an answer. Later ones stand on top. */
export function openOverlay<T>(draw: (close: Close<T>) => ReactNode): Promise<T> {
  return new Promise((resolve) => {
    lastId += 1;
    const id = lastId;
    const close = (answer: T) => {
      change(overlays.filter((overlay) => overlay.id !== id));
      resolve(answer);
    };
    change([...overlays, { id, draw: () => draw(close) }]);
  });
}

const watch = (watcher: () => void) => {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
};

export function Overlays() {
  const shown = useSyncExternalStore(
    watch,
    () => overlays,
    () => overlays,
  );
  return shown.map((overlay) => <Fragment key={overlay.id}>{overlay.draw()}</Fragment>);
}
