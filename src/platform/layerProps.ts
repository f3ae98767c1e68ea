import type { ReactNode } from 'react';

export interface LayerProps {
  /** Accessibility label. */
  name?: string;
  /** Use "alertdialog" for a question that must be answered. */
  role?: 'dialog' | 'alertdialog';
  /** False hides the layer without closing it, as while its page is out of view. */
  isShown?: boolean;
  /** Called on Escape and the back key. Without it, the customer can only leave the whole page. */
  onClose?: () => void;
  children?: ReactNode;
}
