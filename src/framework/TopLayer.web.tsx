import type { ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { layers } from '#/config/layers';

export const TopLayer = ({ children }: { children?: ReactNode; text?: string }) =>
  createPortal(
    <div
      aria-live="polite"
      style={{
        position: 'fixed',
        inset: 0,
        zIndex: layers.toast,
        display: 'flex',
        pointerEvents: 'none',
      }}
    >
      {children}
    </div>,
    document.body,
  );
