import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode, useSyncExternalStore } from 'react';
import { windowWidth } from './windowWidth';

type Close<T> = (answer: T) => void;
interface Overlay {
  id: number;
  draw: () => ReactNode;
  /** Key of the page below the overlay. */
  page?: string;
  outside: boolean;
  cancel: () => void;
}

interface OverlayOptions<T> {
  /** Result if the page below the overlay closes, or the overlay is no longer valid. */
  cancelled: T;
  /** Reads observables. The overlay closes when this becomes false. */
  isValid?: () => boolean;
  /** Simulates another app: hides this app's other overlays, and stays open when pages close. */
  outside?: boolean;
}

let overlays: Overlay[] = [];
let lastId = 0;
const watchers = new Set<() => void>();

function change(next: Overlay[]) {
  overlays = next;
  for (const watch of watchers) watch();
}

/** Keys of pages: `inView` asks the page stack; `shown` was in view when the stack last changed. */
const pages = {
  inView: (): string | undefined => undefined,
  shown: undefined as string | undefined,
};
export const bindPages = (inView: () => string | undefined) => Object.assign(pages, { inView });

export const pageInView = () => pages.inView();

/** Called by the page stack when its pages, or the page in view, have changed. */
export function pagesChanged(open: readonly string[]) {
  pages.shown = pages.inView();
  const isOver = ({ page }: Overlay) => page !== undefined && !open.includes(page);
  for (const overlay of overlays.filter(isOver)) overlay.cancel();
  change([...overlays]);
}

/**
 * Renders something above the page in view, and resolves with the value that it closes with. Later
 * overlays lie on top. An overlay is only visible with its page, and is cancelled when the page
 * closes.
 */
export function openOverlay<T>(
  draw: (close: Close<T>) => ReactNode,
  { cancelled, isValid, outside = false }: OverlayOptions<T>,
): Promise<T> {
  return new Promise((resolve) => {
    lastId += 1;
    const id = lastId;
    let unwatch = () => {};
    const close = (answer: T) => {
      unwatch();
      change(overlays.filter((overlay) => overlay.id !== id));
      resolve(answer);
    };
    const page = outside ? undefined : pages.inView();
    const cancel = () => close(cancelled);
    change([...overlays, { id, draw: () => draw(close), page, outside, cancel }]);
    if (isValid) unwatch = when(() => !isValid(), cancel);
  });
}

/** Removes all overlays without resolving them, as when the app is closed. */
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

/** Whether a simulated other app covers this one. */
export const useIsOutside = () => useOverlays().some(({ outside }) => outside);

export const Overlays = observer(() => {
  // Observed, so that open overlays render again when the window's width changes.
  windowWidth();
  const open = useOverlays();
  const isOutside = open.some(({ outside }) => outside);
  const shown = open.filter(({ page, outside }) =>
    isOutside ? outside : page === undefined || page === pages.shown,
  );
  return shown.map((overlay) => <Fragment key={overlay.id}>{overlay.draw()}</Fragment>);
});
