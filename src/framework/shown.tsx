import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isAppInView } from '#/platform/appReturn';
import { useIsKeyboardOpen } from '#/platform/keyboard';
import { PageInView } from '#/platform/pageInView';
import type { PageFrame } from './frame';
import { onReconnect } from './reconnect';
import { type Repeated, repeat } from './repeat';
import { tabBarHeight, tabBarState } from './tabBarState';
import { textScale, u } from './units';

/** Tells the components of a page when it comes into view and when it leaves. */
export class Shown {
  value = false;
  private parts = new Set<(shown: boolean) => void>();

  set(value: boolean) {
    this.value = value;
    for (const part of [...this.parts]) part(value);
  }

  watch = (part: (shown: boolean) => void) => {
    this.parts.add(part);
    return () => void this.parts.delete(part);
  };
}

interface Place {
  frame: PageFrame;
  shown: Shown;
  /** Whether the component is in a layer above the window, which covers the tab bar. */
  isAbove?: boolean;
}

/** The page that a component belongs to; undefined for overlays above all pages. */
export const PlaceContext = createContext<Place | undefined>(undefined);

export const PlaceProvider = ({ place, children }: { place: Place; children: ReactNode }) => (
  <PlaceContext value={place}>
    <PageInView value={place.shown}>{children}</PageInView>
  </PlaceContext>
);

export const useFrame = () => useContext(PlaceContext)?.frame;

const nowhere = new Shown();

function useShown(wanted: boolean, run: () => void) {
  const shown = useContext(PlaceContext)?.shown ?? nowhere;
  const latest = useRef(run);
  latest.current = run;
  useEffect(() => {
    if (wanted && shown.value) latest.current();
    return shown.watch((value) => {
      if (value === wanted) latest.current();
    });
  }, [shown, wanted]);
}

/** Runs each time the component's page is shown, and on mounting if the page is already in view. */
export const usePageShow = (run: () => void) => useShown(true, run);
export const usePageHide = (run: () => void) => useShown(false, run);

/** Whether the component's page is in view. Always true for overlays above all pages. */
export function useIsPageInView() {
  const place = useContext(PlaceContext);
  return useSyncExternalStore(
    place?.shown.watch ?? nowhere.watch,
    () => place?.shown.value ?? true,
  );
}

/**
 * Height below a tab page in points: the phone's own bar, with the tab bar if it is shown. 0 on
 * other pages. Only for use in an `observer`.
 */
export function useTabBarHeight() {
  const { bottom } = useSafeAreaInsets();
  const frame = useFrame();
  if (!tabBarState.isTab(frame)) return 0;
  return frame?.isTabBarHidden ? bottom : tabBarHeight + bottom;
}

/**
 * Space that a footer leaves for the phone's own bar. Only footers of sheets need it, unless the
 * keyboard covers the bar: below a page the space is already there, and gets the colour of the
 * footer.
 */
export function useFootRoom(color: string) {
  const { bottom } = useSafeAreaInsets();
  const place = useContext(PlaceContext);
  const page = place?.isAbove ? undefined : place?.frame;
  const isKeyboardOpen = useIsKeyboardOpen();
  useLayoutEffect(() => page?.addFoot(color), [page, color]);
  return page || isKeyboardOpen ? 0 : bottom;
}

/** Distance of a floating note from the lower end of its page. Leaves room for a button there. */
export const noteBottom = 104;
/** Height of a note with three lines, and some space above it. */
const noteHeight = 72;

/**
 * Lets a scroll view run on beneath the phone's own bar. Returns the space that the end of its
 * content needs there, and beneath a floating note. Only for use in an `observer`.
 */
export function useScrollRoom() {
  const { bottom } = useSafeAreaInsets();
  const place = useContext(PlaceContext);
  const frame = place?.isAbove ? undefined : place?.frame;
  const page = tabBarState.isTab(frame) ? undefined : frame;
  useLayoutEffect(() => page?.addScroller(), [page]);
  return (
    (page?.runsOn ? bottom : 0) + (frame?.hasNote ? u(noteBottom + noteHeight * textScale()) : 0)
  );
}

/**
 * Calls `run` repeatedly, but pauses while another page or another app is in view, and longer after
 * each failed request.
 */
export function useEvery(ms: number, run: Repeated, isWanted = true) {
  const isRunning = useIsPageInView() && isWanted;
  const latest = useRef(run);
  latest.current = run;
  useEffect(() => {
    if (!isRunning) return;
    return repeat(ms, isAppInView, () => latest.current());
  }, [isRunning, ms]);
}

/**
 * Calls `run` once after the phone has got a new connection. If the page is hidden then, when it is
 * shown again.
 */
export function useReconnect(run: () => void, isWanted = true) {
  const isInView = useIsPageInView();
  const [isDue, setIsDue] = useState(false);
  const latest = useRef(run);
  latest.current = run;
  useEffect(() => {
    if (!isWanted) return;
    const connection = onReconnect(() => setIsDue(true));
    return () => {
      connection.remove();
      setIsDue(false);
    };
  }, [isWanted]);
  useEffect(() => {
    if (!isDue || !isInView) return;
    setIsDue(false);
    latest.current();
  }, [isDue, isInView]);
}

/**
 * Returns the milliseconds until `moment` by the phone's clock, and rerenders until then. `onEnd`
 * runs once when the moment is reached; if the page is hidden then, when it is shown again.
 */
export function useTimeLeft(moment: number, pace = 1000, onEnd?: () => void) {
  const [, redraw] = useState(0);
  const left = moment - Date.now();
  const isOver = left <= 0;
  useEvery(pace, () => redraw((count) => count + 1), !isOver);

  const awaited = useRef<number>(undefined);
  const latest = useRef(onEnd);
  latest.current = onEnd;
  useEffect(() => {
    if (isOver && awaited.current === moment) latest.current?.();
    awaited.current = isOver ? undefined : moment;
  }, [isOver, moment]);
  return left;
}

/** Hides the tab bar while the component is mounted and `isHidden` is true. */
export function useHiddenTabBar(isHidden = true, { animation = true } = {}) {
  const frame = useFrame();
  useEffect(
    () => (isHidden ? frame?.hideTabBar(animation) : undefined),
    [frame, isHidden, animation],
  );
}
