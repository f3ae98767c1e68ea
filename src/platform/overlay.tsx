import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode, useSyncExternalStore } from 'react';
import { windowWidth } from './windowWidth';

type Close<T> = (answer: T) => void;
interface Overlay {
  id: number;
  draw: () => ReactNode;
  /** The page that it lies over. */
  page?: string;
  outside: boolean;
  cancel: () => void;
}

interface OverlayOptions<T> {
  /** The answer when the page that it lies over is closed. */
  cancelled: T;
  /** It plays another app, so nothing of this one may cover it, and no page closes it. */
  outside?: boolean;
}

let overlays: Overlay[] = [];
let lastId = 0;
const watchers = new Set<() => void>();

function change(next: Overlay[]) {
  overlays = next;
  for (const watch of watchers) watch();
}

/** The pages by their keys: the page stack tells them. */
const pages = {
  inView: (): string | undefined => undefined,
  shown: undefined as string | undefined,
};
export const bindPages = (inView: () => string | undefined) => Object.assign(pages, { inView });

export const pageInView = () => pages.inView();

/** Other pages are open, or another one is in view. */
export function pagesChanged(open: readonly string[]) {
  pages.shown = pages.inView();
  const isOver = ({ page }: Overlay) => page !== undefined && !open.includes(page);
  for (const overlay of overlays.filter(isOver)) overlay.cancel();
  change([...overlays]);
}

/**
 * Draws something above the page in view until it closes itself with an answer. Later ones stand on top.
 * It is seen with its page only, and ends, as cancelled, with it.
 */
export function openOverlay<T>(
  draw: (close: Close<T>) => ReactNode,
  { cancelled, outside = false }: OverlayOptions<T>,
): Promise<T> {
  return new Promise((resolve) => {
    lastId += 1;
    const id = lastId;
    const close = (answer: T) => {
      change(overlays.filter((overlay) => overlay.id !== id));
      resolve(answer);
    };
    const page = outside ? undefined : pages.inView();
    const cancel = () => close(cancelled);
    change([...overlays, { id, draw: () => draw(close), page, outside, cancel }]);
  });
}

/** What is open gets no answer any more, as when the app is closed. */
export const forgetOverlays = () => change([]);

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

export const Overlays = observer(() => {
  // What lies there is drawn anew for another window.
  windowWidth();
  const open = useOverlays();
  const isOutside = open.some(({ outside }) => outside);
  const shown = open.filter(({ page, outside }) =>
    isOutside ? outside : page === undefined || page === pages.shown,
  );
  return shown.map((overlay) => <Fragment key={overlay.id}>{overlay.draw()}</Fragment>);
});
