declare global {
  interface Document {
    /** Missing in older browsers. */
    ariaNotify?(text: string): void;
  }
}

export function setWindowTitle(title?: string) {
  if (!globalThis.document) return;
  document.title = title || 'marnivex';
  // Screen readers only read the title of a newly loaded document by themselves.
  if (title) document.ariaNotify?.(title);
}
