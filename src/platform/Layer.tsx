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
import { AccessibilityInfo, Keyboard, KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { lastTapped } from './doubleTap';
import type { LayerProps } from './layerProps';
import { openLayer } from './openLayers';
import { useStepBack } from './stepBack';

interface Drawn extends LayerProps {
  id: string;
  onError: (error: unknown) => void;
}

/** The lowest one first. */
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
 * The ground of every sheet and box: above the whole window, with a name. Those who hear it are led into it and back
 * to what opened it; the back key closes it, and nothing below can be reached meanwhile.
 */
export function Layer(props: LayerProps) {
  const id = useId();
  const [failure, setFailure] = useState<{ error: unknown }>();
  const onError = (error: unknown) => setFailure({ error });
  useLayoutEffect(() => draw({ ...props, id, onError }));
  useLayoutEffect(() => () => change(drawn.filter((other) => other.id !== id)), [id]);
  useLayoutEffect(() => openLayer(), []);
  // The keyboard of what lies below would cover it. A field in the layer is drawn later, and brings its own.
  useLayoutEffect(() => Keyboard.dismiss(), []);

  const { isShown = true, onClose } = props;
  useStepBack(isShown ? onClose : undefined);
  // What couldn't be drawn above the app costs what it would in its place: the page that has opened it.
  if (failure) throw failure.error;
  return null;
}

/** Draws the app, and the layers above it: in one window, so that a toast or a question always finds its place. */
export function Layers({ children }: { children?: ReactNode }) {
  const layers = useSyncExternalStore(watch, () => drawn);
  const top = layers.findLast(({ isShown = true }) => isShown);
  return (
    <>
      <View style={styles.below} aria-hidden={!!top}>
        {children}
      </View>
      {layers.map((layer) => (
        <Surface key={layer.id} {...layer} isTop={layer === top} />
      ))}
    </>
  );
}

/** Keeps an error of one layer from taking the whole app with it. */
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
    if (isTop && view.current) AccessibilityInfo.sendAccessibilityEvent(view.current, 'focus');
  }, [isTop]);
  useEffect(() => {
    const opener = lastTapped();
    return () => {
      if (opener) AccessibilityInfo.sendAccessibilityEvent(opener, 'focus');
    };
  }, []);
  return (
    <View
      ref={view}
      role={role}
      aria-label={name}
      aria-modal={isTop}
      aria-hidden={!isTop}
      style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}
    >
      {/* What fills the layer fills what the keyboard leaves of it. */}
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
