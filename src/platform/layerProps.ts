import type { ReactNode } from 'react';

export interface LayerProps {
  /** What it is about, for those who hear it. */
  name?: string;
  /** It asks something that must be answered. */
  role?: 'dialog' | 'alertdialog';
  /** Out of sight it stays open: it comes back with its page. */
  isShown?: boolean;
  /** What Escape and a step back do. Without it there is no way past the layer, but one out of its page. */
  onClose?: () => void;
  children?: ReactNode;
}
