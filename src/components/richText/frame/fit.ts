/**
 * This script as a text, which `babel.config.js` fills in. It fits a rich text to the window, as editors
 * paste much from pages for wider ones. Inline styles say what gets narrower, because measuring each
 * element takes phones seconds.
 */
export declare const script: string;

type Size = [width: number, height: number];

/** What is wider was made for a wider window than a phone's. */
const phoneWidth = 300;

const units: Record<string, number> = { px: 1, pt: 4 / 3, cm: 38, in: 96 };

/** 0 for what follows the window, such as a percentage. */
function pixels(length: string | null) {
  const [, number, unit] = /^([\d.]+)(\D*)$/.exec(length ?? '') ?? [];
  return Number(number) * (units[unit || 'px'] ?? 0) || 0;
}

const share = (length: number, whole: number) => `${(100 * length) / whole}%`;

function narrow(style: CSSStyleDeclaration) {
  for (const size of ['width', 'minWidth', 'maxWidth'] as const)
    if (pixels(style[size]) > phoneWidth) style[size] = `min(100%, ${style[size]})`;
  for (const space of ['margin', 'padding'] as const) {
    const [left, right] = [`${space}Left`, `${space}Right`] as const;
    // Less may keep words beside an icon.
    if (pixels(style[left]) + pixels(style[right]) <= 150) continue;
    for (const side of [left, right])
      if (pixels(style[side])) style[side] = `min(15%, ${style[side]})`;
  }
  const columns = style.gridTemplateColumns;
  if (/^[\d.px ]+$/.test(columns)) style.gridTemplateColumns = columns.replace(/px/g, 'fr');
}

/** Posters are boxes with a picture behind them. Their words may need more height. */
function keepShape(style: CSSStyleDeclaration, [width, height]: Size) {
  if (width <= phoneWidth || height <= 20) return;
  // Chromium knows aspect ratios only since version 88.
  style.minHeight = `min(${height}px, ${(100 * height) / width}vw)`;
  style.height = 'auto';
  if (/^(auto|initial)?$/.test(style.backgroundSize)) style.backgroundSize = 'cover';
}

function fitStyle(
  style: CSSStyleDeclaration,
  size: Size = [pixels(style.width), pixels(style.height)],
) {
  narrow(style);
  keepShape(style, size);
}

/** Words and links keep their place on a poster. */
function keepPlace(style: CSSStyleDeclaration, [width, height]: Size) {
  for (const side of ['left', 'right', 'width'] as const)
    if (pixels(style[side])) style[side] = share(pixels(style[side]), width);
  for (const side of ['top', 'bottom', 'height'] as const)
    if (pixels(style[side])) style[side] = share(pixels(style[side]), height);
}

function isRowWithWords(box: HTMLElement) {
  const { display, flexDirection, flexWrap } = box.style;
  const isRow = display === 'flex' && flexDirection !== 'column' && flexWrap !== 'wrap';
  return isRow && box.textContent.trim() !== '';
}

/** Also fits videos and drawings. */
function fitPicture(picture: HTMLImageElement, [width, height]: Size) {
  const { style } = picture;
  if (width > 100 && height > 20) {
    Object.assign(style, { height: 'auto', aspectRatio: width / height, boxSizing: 'border-box' });
    if (width > 200) style.verticalAlign = 'bottom';
  } else if (height > 100 && !style.width && !picture.getAttribute('width')) {
    Object.assign(style, { height: 'auto', maxHeight: `${height}px` });
  }
  if (style.maxWidth === 'none' || pixels(style.maxWidth) > phoneWidth) style.maxWidth = '';
  const row = picture.parentElement as HTMLElement;
  const isInRow = isRowWithWords(row);
  const floats = width && width < 400 && /left|right/.test(style.cssFloat + picture.align);
  const isNarrow = /%/.test(style.width) || pixels(style.maxWidth);
  if ((isInRow || floats) && !isNarrow) style.maxWidth = '50%';
  // Otherwise, the picture would become as high as the words.
  if (isInRow) style.alignSelf ||= row.style.alignItems || 'flex-start';
}

function fitTable({ style }: HTMLElement, width: number) {
  if (width) style.width = `min(100%, ${width}px)`;
  // Spreadsheets leave the width to the columns.
  if (style.width === '0px') style.width = 'auto';
  style.tableLayout = 'auto';
}

function fitPictureCell(cell: HTMLElement, width: number, tableWidth: number) {
  const { style, parentElement: row } = cell;
  style.height = 'auto';
  const most = 90 / (row?.children.length ?? 1);
  if (width)
    style.width = tableWidth > phoneWidth ? share(width, tableWidth) : `min(${width}px, ${most}vw)`;
}

function fitWordCell(cell: HTMLElement, width: number, tableWidth: number) {
  const { style, textContent: words } = cell;
  // Empty cells keep others apart.
  if (width > 100 || (tableWidth > phoneWidth && words.trim())) style.width = 'auto';
  if (words.length > 20) style.minWidth = '4em';
  // Addresses and drawn lines break, so that what is beside them can be read without scrolling.
  if (/[!-\u2fff]{30}/.test(words)) style.overflowWrap = 'anywhere';
  // Chinese labels would stand one character a line.
  if (/^\s*\S{1,4}\s*$/.test(words)) style.whiteSpace = 'nowrap';
}

/** Pictures leave room for the words in the same row of a table. */
function fitRow({ style: rowStyle, cells }: HTMLTableRowElement) {
  const withPictures = Array.from(cells).filter((cell) => cell.querySelector('img'));
  if (withPictures.length) rowStyle.height = 'auto';
  const withWords = Array.from(cells).filter(
    (cell) => !withPictures.includes(cell) && cell.textContent.trim(),
  );
  if (!withWords.length) return;
  const parts = withWords.reduce(
    (sum, cell) => sum + (cell.textContent.length > 20 ? 1 : 0.4),
    withPictures.length,
  );
  for (const cell of withPictures) {
    if (Number.parseInt(cell.style.width || cell.width, 10) > 20) continue;
    for (const { style } of cell.querySelectorAll('img'))
      if (!pixels(style.maxWidth)) style.maxWidth = `${90 / parts}vw`;
  }
}

/** Boxes made as high as their words in a wider window grow with them. */
function grow(box: HTMLElement, height: number) {
  const { style } = box;
  if (height <= 9 || style.writingMode || box.textContent.length <= 10) return;
  // These take their size from the box.
  if (box.querySelector('img, [style*="100%"]')) return;
  Object.assign(style, { height: 'auto', minHeight: `${height}px` });
}

function wrapLines(box: HTMLElement) {
  const { style } = box;
  if (style.whiteSpace === 'pre') style.whiteSpace = 'pre-wrap';
  if (style.whiteSpace === 'nowrap' && box.textContent.length > 20) style.whiteSpace = 'normal';
}

const sizes = new Map<Element | null, Size>();

function fitBox(box: HTMLElement, size: Size) {
  const { style } = box;
  const [width, height] = size;
  // Wide windows centre posters by a margin below zero.
  if (/^-\d{3,}px/.test(style.marginLeft)) Object.assign(style, { marginLeft: 0, left: 0 });
  const isCell = box.matches('td, th');
  if (isCell) {
    const [tableWidth] = sizes.get(box.closest('table')) ?? [0];
    const fitCell = box.querySelector('img') ? fitPictureCell : fitWordCell;
    fitCell(box, width, tableWidth);
  } else if (box.matches('table')) fitTable(box, width);
  else if (!box.matches('tr')) grow(box, height);
  fitStyle(style, size);
  // A cell's height is its least.
  if (isCell && style.minHeight) style.height = style.minHeight;
  wrapLines(box);
}

function fitElement(element: HTMLElement) {
  const { style, parentElement: parent } = element;
  // Old web views know no styles of formulas.
  if (!style || element.matches('svg *')) return;
  const size: Size = [
    pixels(style.width || element.getAttribute('width')),
    pixels(style.height || element.getAttribute('height')),
  ];
  sizes.set(element, size);
  if (element.matches('img, video, svg')) return fitPicture(element as HTMLImageElement, size);

  // What scrolls sideways may be wide, and so may what is drawn smaller or covers its parent's padding.
  if (/auto|scroll/.test(style.overflowX) && style.overflowX !== style.overflowY)
    element.dataset.scrolls = '';
  const isDrawnWide = /vw|100% \+/.test(style.width) || /scale/.test(style.transform);
  const mayBeWide = isDrawnWide || parent?.closest('[data-scrolls]');
  const isPlaced = style.position === 'absolute';
  if (mayBeWide || isPlaced) style.maxWidth ||= 'none';
  if (mayBeWide) return;
  const poster = sizes.get(parent);
  if (isPlaced && poster && poster[0] > phoneWidth && poster[1]) keepPlace(style, poster);
  else fitBox(element, size);
}

for (const { cssRules } of document.styleSheets)
  for (const { style } of cssRules as Iterable<CSSStyleRule>) if (style) fitStyle(style);
for (const element of document.querySelectorAll<HTMLElement>('body *')) fitElement(element);
for (const row of document.querySelectorAll('tr')) fitRow(row);
