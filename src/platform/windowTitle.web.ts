export function setWindowTitle(title?: string) {
  if (globalThis.document) document.title = title || 'marnivex';
}
