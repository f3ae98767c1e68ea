import { Fragment, type ReactNode, useSyncExternalStore } from 'react';

type Close<T> = (answer: T) => void;
interface Overlay {
  id: number;
  draw: () => ReactNode;
  outside: boolean;
}

let overlays: Overlay[] = [];
let lastId = 0;
const watchers = new Set<() => void>();

function change(next: Overlay[]) {
  overlays = next;
  for (const watch of watchers) watch();
}

/**
 * Draws something above every page until it closes itself with an answer. Later ones stand on top.
 * `outside`: it plays another app, so nothing of this one may cover it.
 */
export function openOverlay<T>(draw: (close: Close<T>) => ReactNode, outside = false): Promise<T> {
  return new Promise((resolve) => {
    lastId += 1;
    const id = lastId;
    const close = (answer: T) => {
      change(overlays.filter((overlay) => overlay.id !== id));
      resolve(answer);
    };
    change([...overlays, { id, draw: () => draw(close), outside }]);
  });
}

const watch = (watcher: () => void) => {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
};

const useOverlays = () =>
  useSyncExternalStore(
    watch,
    () => overlays,
    () => overlays,
  );

/** Whether the customer is in another app at the moment. */
export const useIsOutside = () => useOverlays().some(({ outside }) => outside);

export function Overlays() {
  const shown = useOverlays();
  return shown.map((overlay) => <Fragment key={overlay.id}>{overlay.draw()}</Fragment>);
}
