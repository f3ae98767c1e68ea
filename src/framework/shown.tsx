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
import type { PageFrame } from './frame';
import { tabBarHeight, tabBarState } from './tabBarState';

/** Tells the parts of a page when it comes into view and when it leaves. */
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
  /** In a layer above the window, which covers the tab bar. */
  isAbove?: boolean;
}

/** The page that a component belongs to; none for what lies over all pages. */
export const PlaceContext = createContext<Place | undefined>(undefined);

export const PlaceProvider = ({ place, children }: { place: Place; children: ReactNode }) => (
  <PlaceContext value={place}>{children}</PlaceContext>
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

/** For a component deeper in a page: each time the page is shown, also when the component comes later. */
export const usePageShow = (run: () => void) => useShown(true, run);
export const usePageHide = (run: () => void) => useShown(false, run);

/** Whether the component's page is in view. What lies over all pages always is. */
export function useIsPageInView() {
  const place = useContext(PlaceContext);
  return useSyncExternalStore(
    place?.shown.watch ?? nowhere.watch,
    () => place?.shown.value ?? true,
  );
}

/** How much of the window lies below the page: a tab bar above the phone's own, or nothing. For an `observer`. */
export function useTabBarHeight() {
  const { bottom } = useSafeAreaInsets();
  const frame = useFrame();
  if (!tabBarState.isTab(frame)) return 0;
  return frame?.isTabBarHidden ? bottom : tabBarHeight + bottom;
}

/**
 * Room for the phone's own bar at the end of a sheet, unless the keyboard covers it. A page has that room below itself,
 * and gives it the colour of the bar that stands at its foot.
 */
export function useFootRoom(color: string) {
  const { bottom } = useSafeAreaInsets();
  const place = useContext(PlaceContext);
  const page = place?.isAbove ? undefined : place?.frame;
  const isKeyboardOpen = useIsKeyboardOpen();
  useLayoutEffect(() => page?.addFoot(color), [page, color]);
  return page || isKeyboardOpen ? 0 : bottom;
}

/** Runs again and again while somebody can see it: it rests while another page is in view, or another app. */
export function useEvery(ms: number, run: () => void, isWanted = true) {
  const isRunning = useIsPageInView() && isWanted;
  const latest = useRef(run);
  latest.current = run;
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => {
      if (isAppInView()) latest.current();
    }, ms);
    return () => clearInterval(timer);
  }, [isRunning, ms]);
}

/**
 * Milliseconds until a moment, by the phone's clock; redraws the component until it has come. `onEnd` runs once when a
 * moment comes that was still to come; if the page is hidden then, when it is in view again.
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

/** The tab bar gives its room to a part of the page, for as long as `isHidden` holds and the part is there. */
export function useHiddenTabBar(isHidden = true, { animation = true } = {}) {
  const frame = useFrame();
  useEffect(
    () => (isHidden ? frame?.hideTabBar(animation) : undefined),
    [frame, isHidden, animation],
  );
}
