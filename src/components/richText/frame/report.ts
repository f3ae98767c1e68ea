/**
 * This script as a text, which `babel.config.js` fills in. It tells the app how high the rich text is,
 * and which links are tapped.
 */
export declare const script: string;

declare const ReactNativeWebView: { postMessage(message: string): void };

const { body } = document;

document.addEventListener('click', (event) => {
  const link = (event.target as Element).closest('a, area, [*|href]');
  if (!link) return;
  event.preventDefault();
  const address = link.getAttribute('href');
  if (address) ReactNativeWebView.postMessage(address.trim());
});

/** What still ends beyond the edge wraps or scrolls sideways. */
function uncover(part: HTMLElement) {
  const edge = body.clientWidth + 1;
  if (body.scrollWidth < edge) return;
  const wide = (Array.from(part.children) as HTMLElement[]).filter((child) => {
    const end = child.getBoundingClientRect().left + Math.max(child.offsetWidth, child.scrollWidth);
    return end > edge && getComputedStyle(child).overflowX === 'visible';
  });
  for (const child of wide) {
    if (child.getBoundingClientRect().right < edge) uncover(child);
    else (part === body || child.matches('table') ? child : part).dataset.wide = '';
  }
  if (wide.length || part === body) return;
  part.dataset.wide = '';
  if (getComputedStyle(part).whiteSpace === 'nowrap') part.style.whiteSpace = 'normal';
}

/** The areas of a picture that lead somewhere get smaller with it. */
function fitAreas(picture: HTMLImageElement) {
  const drawn = picture.style.width || picture.getAttribute('width') || '';
  const width = /^[\d.]+(px)?$/.test(drawn) ? Number.parseFloat(drawn) : picture.naturalWidth;
  const [map] = document.getElementsByName(picture.useMap.slice(1));
  for (const area of map?.querySelectorAll('area') ?? []) {
    area.dataset.coords ??= area.coords;
    area.coords = area.dataset.coords.replace(/[\d.]+/g, (place) =>
      String((Number(place) * picture.clientWidth) / width),
    );
  }
}

function measure() {
  uncover(body);
  for (const picture of document.querySelectorAll<HTMLImageElement>('img[usemap]'))
    fitAreas(picture);
  ReactNativeWebView.postMessage(String(body.scrollHeight));
}

/** Until its poster is there, a video has no height, or is twice as wide as high. */
const isKnown = (element: Element) =>
  element instanceof HTMLImageElement
    ? element.naturalWidth > 0
    : element.clientHeight > 0 && Math.abs(element.clientWidth - 2 * element.clientHeight) > 1;

// The app hears the height again whenever the width changes, and once the size of a picture is known. A change of the
// height alone needs no message: the frame follows the text.
let width = 0;
const observer = new ResizeObserver((changes) => {
  const known = changes.filter(({ target }) => target !== body && isKnown(target));
  for (const { target } of known) observer.unobserve(target);
  if (known.length || body.clientWidth !== width) measure();
  width = body.clientWidth;
});
for (const element of document.querySelectorAll('body, img, video')) observer.observe(element);
for (const event of ['load', 'error', 'loadedmetadata', 'toggle', 'change', 'transitionend'])
  document.addEventListener(event, measure, true);
