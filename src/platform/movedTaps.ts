import { slop } from './slop';

/**
 * Makes a tap count even if its target moves away under the finger, as when content loads above it.
 * Phones do so by themselves; browsers would click on whatever surrounds both places.
 */
export function keepMovedTaps() {
  let x = 0;
  let y = 0;
  let tapped: Element | null = null;
  const onDown = (event: PointerEvent) => {
    ({ clientX: x, clientY: y } = event);
    tapped = (event.target as Element).closest('button, [tabindex="0"]');
  };
  const onClick = (event: MouseEvent) => {
    const isTap = event.isTrusted && event.detail > 0;
    if (!isTap || !tapped?.isConnected || tapped.contains(event.target as Node)) return;
    if (Math.hypot(event.clientX - x, event.clientY - y) >= slop) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    tapped.dispatchEvent(new MouseEvent('click', event));
  };
  document.addEventListener('pointerdown', onDown, true);
  document.addEventListener('click', onClick, true);
}
