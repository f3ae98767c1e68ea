import {
  Component,
  type ReactNode,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import {
  AccessibilityInfo,
  Keyboard,
  KeyboardAvoidingView,
  StyleSheet,
  TextInput,
  View,
} from 'react-native';
import { lastVisited, noteVisit } from './doubleTap';
import type { LayerProps } from './layerProps';
import { openLayer } from './openLayers';
import { useStepBack } from './stepBack';

interface Drawn extends LayerProps {
  id: string;
  onError: (error: unknown) => void;
}

/** Open layers, the lowest one first. */
let drawn: readonly Drawn[] = [];
const watchers = new Set<() => void>();

function change(next: readonly Drawn[]) {
  drawn = next;
  for (const watch of watchers) watch();
}

const watch = (watcher: () => void) => {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
};

function draw(layer: Drawn) {
  const isNew = drawn.every(({ id }) => id !== layer.id);
  change(isNew ? [...drawn, layer] : drawn.map((old) => (old.id === layer.id ? layer : old)));
}

/**
 * Base of all sheets and dialogs: lies above the whole window and has a name. Screen readers are
 * led into it, and back to what opened it afterwards. The back key closes it. Nothing below it can
 * be reached meanwhile.
 */
export function Layer(props: LayerProps) {
  const id = useId();
  const [failure, setFailure] = useState<{ error: unknown }>();
  const onError = (error: unknown) => setFailure({ error });
  useLayoutEffect(() => draw({ ...props, id, onError }));
  useLayoutEffect(
    () => () => {
      const layer = drawn.find((other) => other.id === id);
      // On Android, the keyboard would outlast its field. While the layer is hidden, it belongs to another page.
      if (layer?.isShown !== false) Keyboard.dismiss();
      change(drawn.filter((other) => other !== layer));
    },
    [id],
  );
  useLayoutEffect(() => openLayer(), []);
  // An open keyboard would cover the layer. Fields of the layer mount later and open it again.
  useLayoutEffect(() => Keyboard.dismiss(), []);

  const { isShown = true, onClose } = props;
  useStepBack(isShown ? onClose : undefined);
  // Thrown here, an error in the layer reaches the error boundary of the page that opened it.
  if (failure) throw failure.error;
  return null;
}

/**
 * Renders the app and the layers above it, all in one native window: toasts and dialogs could not
 * lie above a native modal.
 */
export function Layers({ children }: { children?: ReactNode }) {
  const layers = useSyncExternalStore(watch, () => drawn);
  const top = layers.findLast(({ isShown = true }) => isShown);
  return (
    <>
      <View
        // Phones would leave it out until it hides the pages, then take these off the window and put them into it.
        collapsable={false}
        style={styles.below}
        aria-hidden={!!top}
      >
        {children}
      </View>
      {layers.map((layer) => (
        <Surface key={layer.id} {...layer} isTop={layer === top} />
      ))}
    </>
  );
}

/** Keeps a rendering error in one layer from breaking the whole app. */
class LayerBoundary extends Component<Pick<Drawn, 'onError' | 'children'>> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    this.props.onError(error);
  }

  override render() {
    return this.state.failed ? null : this.props.children;
  }
}

/** Milliseconds until a sheet has slid into view. What isn't there yet can't be read. */
const arrival = 350;

/** Leads screen readers to an element. Called in an effect, it would come before what was drawn. */
function lead(element?: Parameters<typeof AccessibilityInfo.sendAccessibilityEvent>[0] | null) {
  if (element) AccessibilityInfo.sendAccessibilityEvent(element, 'focus');
}

function Surface({
  name,
  role = 'dialog',
  isShown = true,
  isTop,
  onError,
  children,
}: Drawn & { isTop: boolean }) {
  const view = useRef<View>(null);
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => {
      // A field that has the focus is being read.
      if (!TextInput.State.currentlyFocusedInput()) lead(view.current);
      if (view.current) noteVisit(view.current);
    }, arrival);
    return () => clearTimeout(timer);
  }, [isShown]);
  useEffect(() => {
    const before = lastVisited();
    // What was tapped last may be gone, as in a sheet that this one has replaced.
    return () => void setTimeout(() => lead(before.find(({ isConnected }) => isConnected)));
  }, []);
  return (
    <View
      ref={view}
      // Needs a native view, or it can't be found.
      collapsable={false}
      role={role}
      aria-label={name}
      aria-modal={isTop}
      aria-hidden={!isTop}
      style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}
    >
      {/* Content that fills the layer shrinks while the keyboard is open. */}
      <KeyboardAvoidingView behavior="padding" style={styles.room}>
        <View style={styles.room}>
          <LayerBoundary onError={onError}>{children}</LayerBoundary>
        </View>
      </KeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({
  below: { flex: 1 },
  room: { flex: 1 },
  hidden: { display: 'none' },
});
