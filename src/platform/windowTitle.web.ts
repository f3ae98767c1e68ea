declare global {
  interface Document {
    /** Newer browsers have it. */
    ariaNotify?(text: string): void;
  }
}

export function setWindowTitle(title?: string) {
  if (!globalThis.document) return;
  document.title = title || 'marnivex';
  // By itself a browser reads only the title of a new document aloud.
  if (title) document.ariaNotify?.(title);
}
