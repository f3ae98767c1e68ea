import { type ReactNode, useInsertionEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { View } from 'react-native';
import { layers } from '#/config/layers';
import type { LayerProps } from './layerProps';
import { openLayer } from './openLayers';

interface Surface {
  element: HTMLElement;
  close?: () => void;
  /** What had the focus when it opened; after it whatever had led there, should that be gone by then. */
  openers: Element[];
}

/** Those in sight, the lowest one first. */
let shown: readonly Surface[] = [];

/** Only the uppermost can be reached. */
function cover() {
  const root = document.getElementById('root');
  for (const [index, { element }] of shown.entries()) element.inert = index < shown.length - 1;
  if (root) root.inert = shown.length > 0;
}

/** Both measure the whole document. Taps don't get past an open layer anyway, so this waits until it has been drawn. */
const takeFocusSoon = (surface: Surface) =>
  requestAnimationFrame(() =>
    setTimeout(() => {
      const { element } = surface;
      const isTop = shown.at(-1) === surface;
      if (isTop && !element.contains(document.activeElement)) focus(element.firstElementChild);
      cover();
    }),
  );

const canTakeFocus = (element: Element) => element.isConnected && !element.closest('[inert]');

function focus(element: Element | null | undefined) {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
}

function onKey(event: KeyboardEvent) {
  const top = shown.at(-1);
  if (event.key !== 'Escape' || event.isComposing || !top) return;
  event.preventDefault();
  top.close?.();
}
// Text fields keep their keys to themselves.
globalThis.document?.addEventListener('keydown', onKey, true);

function createSurface(): Surface {
  const element = document.createElement('div');
  element.style.cssText = `position:fixed;inset:0;display:flex;z-index:${layers.modal}`;
  const { activeElement } = document;
  const below = shown.findLast((surface) => surface.element.contains(activeElement));
  return {
    element,
    openers: [...(activeElement ? [activeElement] : []), ...(below?.openers ?? [])],
  };
}

/**
 * The ground of every sheet and box: above the whole window, with a name. It takes the focus, keeps it, and gives
 * it back to what opened it; Escape and a step back close it, and nothing below can be reached meanwhile.
 */
export function Layer({ name, role = 'dialog', isShown = true, onClose, children }: LayerProps) {
  const [surface] = useState(createSurface);
  const { element } = surface;
  const close = useRef(onClose);
  close.current = onClose;
  const canClose = !!onClose;

  // Before its content comes: what is there to be typed into takes the focus by itself.
  useInsertionEffect(() => {
    document.body.append(element);
    return () => element.remove();
  }, [element]);

  useLayoutEffect(() => {
    const step = canClose ? () => close.current?.() : undefined;
    surface.close = step;
    return openLayer(step);
  }, [surface, canClose]);

  useLayoutEffect(() => {
    element.style.display = isShown ? 'flex' : 'none';
    if (!isShown) return;
    shown = [...shown, surface];
    takeFocusSoon(surface);
    return () => {
      const hadFocus = shown.at(-1) === surface;
      shown = shown.filter((other) => other !== surface);
      cover();
      if (hadFocus) focus(surface.openers.find(canTakeFocus));
    };
  }, [surface, element, isShown]);

  return createPortal(
    <View role={role} aria-modal aria-label={name} tabIndex={-1} style={{ flex: 1 }}>
      {children}
    </View>,
    element,
  );
}

/** A browser's layers lie in its document, beside the app. */
export const Layers = ({ children }: { children?: ReactNode }) => children;
