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
 * Functions of the script below that make a text fit the window. Editors paste much from pages for
 * wider ones. Inline styles say what gets narrower, because measuring each element takes phones seconds.
 */
const fitting = String.raw`
  const units = { px: 1, pt: 4 / 3, cm: 38, in: 96 };
  // 0 for what follows the window, such as a percentage.
  const pixels = (length) => parseFloat(length) * units[String(length).replace(/^[\d.]+/, '') || 'px'] || 0;
  const asShare = (length, whole) => (100 * length) / whole + '%';

  const fitBox = (style, width = pixels(style.width), height = pixels(style.height)) => {
    for (const size of ['width', 'minWidth', 'maxWidth']) {
      if (pixels(style[size]) > 300) style[size] = 'min(100%, ' + style[size] + ')';
    }
    const columns = style.gridTemplateColumns;
    if (/^[\d.px ]+$/.test(columns)) style.gridTemplateColumns = columns.replace(/px/g, 'fr');
    if (width > 300 && height > 20) {
      // Words may need more height. Besides, Chromium knows aspect ratios only since version 88.
      style.minHeight = 'min(' + height + 'px, ' + (100 * height) / width + 'vw)';
      style.height = 'auto';
      if (/^(auto|initial)?$/.test(style.backgroundSize)) style.backgroundSize = 'cover';
    }
  };

  const fitPicture = (picture, width, height) => {
    const { style, parentElement: parent } = picture;
    if (width > 100 && height > 20) {
      Object.assign(style, { height: 'auto', aspectRatio: width / height, boxSizing: 'border-box' });
      if (width > 200) style.verticalAlign = 'bottom';
    } else if (height > 100 && !style.width && !picture.getAttribute('width')) {
      Object.assign(style, { height: 'auto', maxHeight: height + 'px' });
    }
    if (style.maxWidth === 'none' || pixels(style.maxWidth) > 300) style.maxWidth = '';
    // Words beside it need room.
    const { display, flexDirection, flexWrap, alignItems } = parent.style;
    const isRow = display === 'flex' && flexDirection !== 'column' && flexWrap !== 'wrap';
    const isInRow = isRow && parent.textContent.trim();
    const floats = width && width < 400 && /left|right/.test(style.cssFloat + picture.align);
    if ((isInRow || floats) && !/%/.test(style.width) && !pixels(style.maxWidth)) style.maxWidth = '50%';
    if (isInRow) style.alignSelf = alignItems || 'flex-start';
  };

  const fitCell = (cell, width, tableWidth) => {
    const { style, parentElement: row } = cell;
    if (cell.querySelector('img')) {
      style.height = 'auto';
      const most = 90 / row.children.length + 'vw';
      if (width) style.width = tableWidth > 300 ? asShare(width, tableWidth) : 'min(' + width + 'px, ' + most + ')';
    } else {
      if (width > 100) style.width = 'auto';
      // Chinese labels would stand one character a line.
      if (/^\s*\S{1,4}\s*$/.test(cell.textContent)) style.whiteSpace = 'nowrap';
    }
  };

  // Pictures leave room for the words in the same row of a table.
  const fitRow = ({ cells }) => {
    const withPictures = Array.from(cells).filter((cell) => cell.querySelector('img'));
    const withWords = Array.from(cells).filter((cell) => !withPictures.includes(cell) && cell.textContent.trim());
    if (!withWords.length) return;
    const parts = withWords.reduce((sum, cell) => sum + (cell.textContent.length > 20 ? 1 : 0.4), withPictures.length);
    for (const cell of withPictures) {
      if (parseInt(cell.style.width || cell.width) > 20) continue;
      for (const { style } of cell.querySelectorAll('img')) {
        if (!pixels(style.maxWidth)) style.maxWidth = 90 / parts + 'vw';
      }
    }
  };

  // Words and links keep their place on a picture.
  const keepPlace = (style, width, height) => {
    const keep = (whole) => (side) => {
      if (pixels(style[side])) style[side] = asShare(pixels(style[side]), whole);
    };
    ['left', 'right', 'width'].forEach(keep(width));
    ['top', 'bottom', 'height'].forEach(keep(height));
  };

  const sizes = new Map();
  const fitElement = (element) => {
    const { style, parentElement: parent } = element;
    // Old web views know no styles of formulas.
    if (!style || element.ownerSVGElement) return;
    const [width, height] = ['width', 'height'].map((side) => pixels(style[side] || element.getAttribute(side)));
    sizes.set(element, [width, height]);
    if (element.matches('img, video, svg')) return fitPicture(element, width, height);

    // What scrolls sideways may be wide, and so may what is drawn smaller or covers its parent's padding.
    if (/auto|scroll/.test(style.overflowX) && style.overflowX !== style.overflowY) element.dataset.scrolls = '';
    const isFree = parent.closest('[data-scrolls]') || /vw|100% \+/.test(style.width) || /scale/.test(style.transform);
    const isPlaced = style.position === 'absolute';
    if (isFree || isPlaced) style.maxWidth = style.maxWidth || 'none';
    if (isFree) return;
    const [wholeWidth, wholeHeight] = sizes.get(parent) || [];
    if (isPlaced && wholeWidth > 300 && wholeHeight) return keepPlace(style, wholeWidth, wholeHeight);

    // Wide windows centre posters by a margin below zero.
    if (/^-\d{3,}px/.test(style.marginLeft)) Object.assign(style, { marginLeft: 0, left: 0 });
    if (element.matches('table')) {
      if (width) style.width = 'min(100%, ' + width + 'px)';
      style.tableLayout = 'auto';
    } else if (element.matches('td, th')) {
      fitCell(element, width, sizes.get(element.closest('table'))[0]);
    } else if (element.matches('tr')) {
      if (element.querySelector('img')) style.height = 'auto';
    } else if (height > 9 && element.textContent.length > 10 && !element.querySelector('img, [style*="100%"]')) {
      Object.assign(style, { height: 'auto', minHeight: height + 'px' });
    }
    fitBox(style, width, height);
    // A cell's height is its least.
    if (element.matches('td, th') && style.minHeight) style.height = style.minHeight;
    if (style.whiteSpace === 'pre') style.whiteSpace = 'pre-wrap';
    if (style.whiteSpace === 'nowrap' && element.textContent.length > 20) style.whiteSpace = 'normal';
  };

  // What still ends beyond the edge wraps or scrolls sideways.
  const uncover = (part) => {
    const edge = document.body.clientWidth + 1;
    if (document.body.scrollWidth < edge) return;
    const wide = Array.from(part.children).filter((child) => {
      const end = child.getBoundingClientRect().left + Math.max(child.offsetWidth, child.scrollWidth);
      return end > edge && getComputedStyle(child).overflowX === 'visible';
    });
    wide.forEach((child) => {
      if (child.getBoundingClientRect().right < edge) uncover(child);
      else (part === document.body || child.matches('table') ? child : part).dataset.wide = '';
    });
    if (wide.length || part === document.body) return;
    part.dataset.wide = '';
    if (getComputedStyle(part).whiteSpace === 'nowrap') part.style.whiteSpace = 'normal';
  };`;

/**
 * The only script that runs in a rich text. It inserts the text without elements that could load or
 * redirect, and posts two kinds of messages: the text's height, and the web address of a tapped
 * link.
 */
const script = String.raw`function (html) {
  const text = new DOMParser().parseFromString(html, 'text/html');
  text.querySelectorAll('script, meta, base, link, iframe, frame, object, embed').forEach((element) => element.remove());
  text.querySelectorAll('*').forEach((element) => {
    Array.from(element.attributes).forEach((attribute) => {
      // On phones, the text has no address of its own that could complete others.
      attribute.value = attribute.value.replace(/(^|[\s,("'])\/\/(?=\w)/g, '$1https://');
      const { name, value } = attribute;
      const isDeadLink = /href$/i.test(name) && !/^\s*https?:/i.test(value);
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
${fitting}

  // The text tells its height in another width and with each picture, first once the picture's size is known.
  // It doesn't do so in another height: the frame's height follows the text's.
  const measure = () => {
    uncover(document.body);
    tell(document.body.scrollHeight);
  };
  // Until its poster is there, a video has no height, or is twice as wide as high.
  const isKnown = ({ naturalWidth, clientWidth, clientHeight }) =>
    naturalWidth ?? (clientHeight > 0 && Math.abs(clientWidth - 2 * clientHeight) > 1);
  let width;
  const observer = new ResizeObserver((changes) => {
    const known = changes.filter(({ target }) => target !== document.body && isKnown(target));
    known.forEach(({ target }) => observer.unobserve(target));
    if (known.length || document.body.clientWidth !== width) measure();
    width = document.body.clientWidth;
  });
  document.querySelectorAll('body, img, video').forEach((element) => observer.observe(element));
  ['load', 'error', 'loadedmetadata'].forEach((name) => document.addEventListener(name, measure, true));

  for (const { cssRules } of document.styleSheets) for (const { style } of cssRules) if (style) fitBox(style);
  document.querySelectorAll('body *').forEach(fitElement);
  document.querySelectorAll('tr').forEach(fitRow);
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
body { font-family: system-ui, -apple-system, Roboto, sans-serif; overflow-wrap: break-word; }
/* The margins of the first and the last paragraph belong to the height. */
body { display: flow-root; overflow: hidden; }
/* Boxes fit with their padding and margins. */
body * { max-width: -webkit-fill-available; }
td, th { max-width: none; }
img, video, svg, table { max-width: 100%; }
/* Stacked pictures have no gaps. */
img:not([height]):not([align]):not([style*=height]) { vertical-align: bottom; }
pre { white-space: pre-wrap; }
/* What can't get narrower scrolls sideways. */
[data-wide] { overflow-x: auto; max-width: 100%; }
[data-wide] > img { min-width: 0; }
table[data-wide] { display: block; }
</style>
<body><script nonce="${nonce}">(${script})(${quoted(richHtml(nodes))})</script>`;
}
