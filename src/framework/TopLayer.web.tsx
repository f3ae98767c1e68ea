import type { ReactNode } from 'react';
import { createPortal } from 'react-dom';

export const TopLayer = ({ children }: { children: ReactNode }) =>
  createPortal(
    <div
      style={{ position: 'fixed', inset: 0, zIndex: 10000, display: 'flex', pointerEvents: 'none' }}
    >
      {children}
    </div>,
    document.body,
  );
