import { observable, runInAction, when } from 'mobx';
import { observer } from 'mobx-react-lite';
import {
  createContext,
  Fragment,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useSyncExternalStore,
} from 'react';
import { windowWidth } from './windowWidth';

type Close<T> = (answer: T) => void;
interface Overlay {
  id: number;
  /** Changes when the overlay moves to the top. */
  key: number;
  draw: () => ReactNode;
  /** Key of the page below the overlay. */
  page?: string;
  outside: boolean;
  isQuestion: boolean;
  isFixed: boolean;
  cancel: () => void;
}

interface OverlayOptions<T> {
  /** Result if the page below the overlay closes, or the overlay is no longer valid. */
  cancelled: T;
  /** Reads observables. The overlay closes when this becomes false. */
  isValid?: () => boolean;
  /** Simulates another app: hides this app's other overlays, and stays open when pages close. */
  outside?: boolean;
  /** Stays open above whatever page is in view, as the phone's own alerts do. */
  isFixed?: boolean;
  /** Is only drawn once the questions before it are answered. */
  isQuestion?: boolean;
}

let overlays: Overlay[] = [];
/** Number of mounted `AboveAll`s. */
let barriers = 0;
let lastId = 0;
const watchers = new Set<() => void>();

const isAskingNow = observable.box(false);
/** Observable: whether the page in view has a question that isn't answered yet. */
export const isAsking = () => isAskingNow.get();

function change(next: Overlay[]) {
  overlays = next;
  const shown = pages.inView();
  const isOpen = ({ isQuestion, page = shown }: Overlay) => isQuestion && page === shown;
  runInAction(() => isAskingNow.set(next.some(isOpen)));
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

/** A sheet that opened later may cover the question for which the next one waits. */
function raised(overlay: Overlay): Overlay {
  if (!overlay.isQuestion && !overlay.isFixed) return overlay;
  lastId += 1;
  return { ...overlay, key: lastId };
}

/**
 * Renders something above the page in view, and resolves with the value that it closes with. Later
 * overlays lie on top. An overlay is only visible with its page, and is cancelled when the page
 * closes. `fix` keeps it open from then on, like `isFixed`, and returns false if it is closed already.
 */
export function openOverlay<T>(
  draw: (close: Close<T>, fix: () => boolean) => ReactNode,
  { cancelled, isValid, outside = false, isFixed = false, isQuestion = false }: OverlayOptions<T>,
): Promise<T> {
  return new Promise((resolve) => {
    lastId += 1;
    const id = lastId;
    let unwatch = () => {};
    const close = (answer: T) => {
      unwatch();
      const others = overlays.filter((overlay) => overlay.id !== id);
      // Forgotten meanwhile.
      if (others.length === overlays.length) return;
      change(others);
      resolve(answer);
    };
    const page = outside || isFixed ? undefined : pages.inView();
    const cancel = () => close(cancelled);
    const kind = { page, outside, isQuestion, isFixed };
    const overlay = { id, key: id, draw: () => draw(close, fix), ...kind, cancel };
    // Comes first, so that questions of any page wait for it.
    const fix = () => {
      const others = overlays.filter((other) => other.id !== id);
      if (others.length === overlays.length) return false;
      unwatch();
      change([{ ...overlay, page: undefined }, ...others]);
      return true;
    };
    change([...(isQuestion ? overlays.map(raised) : overlays), overlay]);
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

const AboveContext = createContext<boolean | undefined>(undefined);

/**
 * Puts a dialog above everything, whatever page is in view. The app's other sheets, questions and
 * loading indicators are hidden meanwhile.
 */
export function AboveAll({ isShown = true, children }: { isShown?: boolean; children: ReactNode }) {
  useLayoutEffect(() => {
    if (!isShown) return;
    const count = (by: number) => {
      barriers += by;
      change([...overlays]);
    };
    count(1);
    return () => count(-1);
  }, [isShown]);
  return <AboveContext value={isShown}>{children}</AboveContext>;
}

/** Whether a simulated other app covers this one. */
export const useIsOutside = () => useOverlays().some(({ outside }) => outside);

/** Whether a simulated other app or an `AboveAll` covers the component. */
export function useIsCovered() {
  const isAbove = useContext(AboveContext) ?? barriers === 0;
  return useIsOutside() || !isAbove;
}

export const Overlays = observer(() => {
  // Observed, so that open overlays render again when the window's width changes.
  windowWidth();
  const open = useOverlays();
  const isCovered = useIsCovered();
  const shown = open.filter(
    ({ page, outside }) => outside || (!isCovered && (page === undefined || page === pages.shown)),
  );
  const question = shown.find(({ isQuestion }) => isQuestion);
  const drawn = shown.filter((overlay) => !overlay.isQuestion || overlay === question);
  return drawn.map((overlay) => <Fragment key={overlay.key}>{overlay.draw()}</Fragment>);
});
