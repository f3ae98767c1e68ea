import { type ReactNode, useInsertionEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { View } from 'react-native';
import { layers } from '#/config/layers';
import type { LayerProps } from './layerProps';
import { openLayer } from './openLayers';

interface Surface {
  element: HTMLElement;
  close?: () => void;
  /**
   * Elements that may get the focus back: the one that opened the layer, then those that opened the
   * layers below, in case the first is gone by then.
   */
  openers: Element[];
}

/** Visible layers, the lowest one first. */
let shown: readonly Surface[] = [];

/** Makes everything below the uppermost layer unreachable. */
function cover() {
  const root = document.getElementById('root');
  for (const [index, { element }] of shown.entries()) element.inert = index < shown.length - 1;
  if (root) root.inert = shown.length > 0;
}

/**
 * Focusing and `inert` make the browser lay out the whole document, so both wait until the layer
 * has been painted. Taps don't get past an open layer anyway.
 */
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
// Listens in the capture phase, because text fields stop the propagation of their keys.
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
 * Base of all sheets and dialogs: lies above the whole window and has a name. It takes the focus,
 * keeps it, and returns it to what opened it. Escape and the back button close it. Nothing below it
 * can be reached meanwhile.
 */
export function Layer({ name, role = 'dialog', isShown = true, onClose, children }: LayerProps) {
  const [surface] = useState(createSurface);
  const { element } = surface;
  const close = useRef(onClose);
  close.current = onClose;
  const canClose = !!onClose;

  // Attached before the content mounts, so that `autoFocus` works there.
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

/** In a browser, layers are attached to the document, beside the app. */
export const Layers = ({ children }: { children?: ReactNode }) => children;
