/**
 * This script as a text, which `babel.config.js` fills in. It inserts a rich text without what could
 * load something or lead elsewhere.
 */
export declare const script: string;

const unwanted = 'script, meta, base, link, iframe, frame, object, embed';

/** On phones, the text has no address of its own that could complete others. */
const withWholeAddresses = (value: string) =>
  value.replace(/(^|[\s,("'])\/\/(?=\w)/g, '$1https://');

/** The window is as high as the text. A part as high as the window would grow with it forever. */
const withSteadyHeights = (css: string) =>
  css.replace(/(^|[:\s(,*])(-?[\d.]+)[dls]?vh\b/gi, '$1$2vw');

function clean(element: Element) {
  for (const attribute of Array.from(element.attributes)) {
    const { name } = attribute;
    const value = withWholeAddresses(attribute.value);
    attribute.value = /^(style|height)$/.test(name) ? withSteadyHeights(value) : value;
    const isDeadLink = /href$/i.test(name) && !/^\s*https?:/i.test(value);
    if (isDeadLink || /^on/i.test(name)) element.removeAttribute(name);
  }
}

const text = new DOMParser().parseFromString(document.body.dataset.text ?? '', 'text/html');
for (const element of text.querySelectorAll(unwanted)) element.remove();
for (const element of text.querySelectorAll('*')) clean(element);
for (const sheet of text.querySelectorAll('style'))
  sheet.textContent = withWholeAddresses(withSteadyHeights(sheet.textContent));
document.body.append(...text.head.childNodes, ...text.body.childNodes);
