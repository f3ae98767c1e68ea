import type { RichElement, RichPiece, RichText } from '#/api/records/document';
import { settings } from '#/config/settings';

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
const attribute = ([name, value]: [string, string]) =>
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

/**
 * The only script that runs in a rich text. It inserts the text without elements that could load or
 * redirect, and posts two kinds of messages: the text's height, and the web address of a tapped
 * link.
 */
const script = `function (html) {
  const text = new DOMParser().parseFromString(html, 'text/html');
  text.querySelectorAll('script, meta, base, link, iframe, frame, object, embed').forEach((element) => element.remove());
  text.querySelectorAll('*').forEach((element) => {
    Array.from(element.attributes).forEach((attribute) => {
      // On phones, the text has no address of its own that could complete others.
      attribute.value = attribute.value.replace(/(^|[\\s,("'])\\/\\/(?=\\w)/g, '$1https://');
      const { name, value } = attribute;
      const isDeadLink = /href$/i.test(name) && !/^\\s*https?:/i.test(value);
      if (isDeadLink || /^on/i.test(name)) element.removeAttribute(name);
    });
  });
  document.body.append(...text.head.childNodes, ...text.body.childNodes);

  const tell = (message) => window.ReactNativeWebView.postMessage(String(message));
  document.addEventListener('click', (event) => {
    const link = event.target.closest('a, area, [*|href]');
    if (!link) return;
    event.preventDefault();
    if (link.getAttribute('href')) tell(link.getAttribute('href').trim());
  });

  // Editors paste much from pages and letters for wider windows. What fits stays as they made it.
  const isWide = (element) => {
    const { left, width } = element.getBoundingClientRect();
    const room = (element.parentElement.closest('td, th, [data-wide] > *') || document.body).getBoundingClientRect();
    // A picture that its editor has made narrower still has its full height.
    const asked = element.matches('img') && parseFloat(element.getAttribute('width') || element.style.width);
    return left + Math.max(width, element.scrollWidth, asked || 0) > room.right + 1;
  };
  // A large picture leaves the words beside it no room.
  const isCrowded = (table) =>
    isWide(table) || Array.from(table.querySelectorAll('img')).some((image) => image.offsetWidth > document.body.clientWidth / 2);
  const scrolls = (element) => /auto|scroll/.test(getComputedStyle(element).overflowX);
  // From the outside in: what is in an element often fits once the element does.
  const fit = (elements) => {
    const still = elements.filter((element) => !scrolls(element));
    still.filter(isWide).forEach((element) => element.setAttribute('data-wide', ''));
    // Pictures can share the width of a table. Words can't, so that such a table scrolls sideways.
    still.filter((element) => element.matches('table[data-wide]') && isCrowded(element)).forEach((table) => {
      table.setAttribute('data-wide', table.querySelector('img') ? 'even' : 'scroll');
    });
    if (still.length) fit(still.flatMap(({ children }) => Array.from(children)));
  };

  // Again in another width, and with each picture. The frame's own height changes nothing: it follows the text.
  const parts = Array.from(document.body.children);
  let width;
  const isResized = () => document.body.clientWidth !== width;
  const measure = (changed) => {
    if (isResized()) {
      width = document.body.clientWidth;
      document.querySelectorAll('[data-wide]').forEach((element) => element.removeAttribute('data-wide'));
      fit(parts);
    } else fit(changed);
    tell(document.body.scrollHeight);
  };
  new ResizeObserver(() => isResized() && measure()).observe(document.body);
  document.addEventListener('load', ({ target }) => measure(parts.filter((part) => part.contains(target))), true);
}`;

/** A string literal that can't end the script around it. */
const quoted = (text: string) =>
  JSON.stringify(text).replace(
    /[<\u2028\u2029]/g,
    (mark) => `\\u${mark.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );

/**
 * A rich text as a document that runs no script but the app's own and loads only what it displays.
 */
export function richDocument(nodes: RichText) {
  const nonce = Math.random().toString(36).slice(2);
  const policy = [
    "default-src 'none'",
    `script-src 'nonce-${nonce}'`,
    "style-src 'unsafe-inline'",
    'img-src http: https: data:',
    'media-src http: https:',
    "base-uri 'none'",
    "form-action 'none'",
    // Phones load no picture without encryption.
    ...(settings.isStandIn ? [] : ['upgrade-insecure-requests']),
  ].join(';');
  return `<!DOCTYPE html>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${policy}">
<meta name="referrer" content="no-referrer">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=0">
<style>
html, body { margin: 0; padding: 0; }
body { font-family: system-ui, -apple-system, Roboto, sans-serif; }
/* The margins of the first and the last paragraph belong to the height. */
body { display: flow-root; overflow: hidden; }
[data-wide] {
  box-sizing: border-box !important; min-width: 0 !important; max-width: 100% !important;
  white-space: normal !important; overflow-wrap: break-word; grid-template-columns: 100% !important;
}
[data-wide]:not([style*=url]) { height: auto !important; }
[data-wide] > * { min-width: 0; }
img[data-wide] { vertical-align: bottom; }
pre[data-wide] { white-space: pre-wrap !important; }
table[data-wide] { width: 100% !important; }
table[data-wide] td, table[data-wide] th { width: auto !important; }
table[data-wide=even] { table-layout: fixed; }
table[data-wide=scroll] { display: block; overflow-x: auto; }
</style>
<body><script nonce="${nonce}">(${script})(${quoted(richHtml(nodes))})</script>`;
}
