import type { RichElement, RichPiece, RichText } from '#/api/records/document';

const omit = <T extends object, K extends keyof T>(record: T, keys: K[]) =>
  Object.fromEntries(
    Object.entries(record).filter(([key]) => !(keys as string[]).includes(key)),
  ) as Omit<T, K>;

/** Inline CSS as a style record. Skips declarations with a second colon, such as addresses. */
export function parseStyles(css = ''): Record<string, string> {
  const declarations = String(css)
    .split(';')
    .map((declaration) => declaration.split(':'));
  return Object.fromEntries(
    declarations
      .filter((parts) => parts.length === 2)
      .map(([name = '', value = '']) => [
        name.trim().replace(/-(.)/g, (_, letter) => letter.toUpperCase()),
        value.trim(),
      ]),
  );
}

const cssOf = (styles: Record<string, string>) =>
  Object.entries(styles)
    .map(([name, value]) => `${name.replace(/[A-Z]/g, '-$&').toLowerCase()}:${value}`)
    .join(';');

const escapes: Record<string, string> = { '&': '&amp;', '"': '&quot;', '<': '&lt;', '>': '&gt;' };

/** An attribute whose value can't end its quotes. */
export const attribute = ([name, value]: [string, string]) =>
  `${name}="${String(value).replace(/[&"<>]/g, (mark) => escapes[mark] ?? mark)}"`;

/** Elements without an end tag: browsers read `</br>` as another `<br>`. */
const withoutEnd = ['br', 'hr', 'img'];

function element({ name, attrs = {}, children = [] }: RichElement): string {
  const tag = name || 'div';
  const attributes = Object.entries({
    ...omit(attrs, ['class', 'style']),
    class: attrs.class ?? '',
    style: cssOf(parseStyles(attrs.style)),
  }).map(attribute);
  const start = `<${tag} ${attributes.join(' ')}>`;
  return withoutEnd.includes(tag) ? start : `${start}${children.map(child).join('')}</${tag}>`;
}

const isPiece = (node: RichElement | RichPiece): node is RichPiece =>
  'type' in node && node.type === 'text';

const child = (node: RichElement | RichPiece) =>
  isPiece(node) ? `<span>${node.text}</span>` : element(node);

export const richHtml = (nodes: RichText) =>
  typeof nodes === 'string'
    ? nodes.replace(/max-width:\d+%/g, '$&;display:inline-block !important;')
    : nodes.map(element).join('');
