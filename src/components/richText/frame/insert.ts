/**
 * This script as a text, which `babel.config.js` fills in. It inserts a rich text without what could
 * load something or lead elsewhere.
 */
export declare const script: string;

const unwanted = 'script, meta, base, link, iframe, frame, object, embed';

function clean(element: Element) {
  for (const attribute of Array.from(element.attributes)) {
    // On phones, the text has no address of its own that could complete others.
    attribute.value = attribute.value.replace(/(^|[\s,("'])\/\/(?=\w)/g, '$1https://');
    const { name, value } = attribute;
    const isDeadLink = /href$/i.test(name) && !/^\s*https?:/i.test(value);
    if (isDeadLink || /^on/i.test(name)) element.removeAttribute(name);
  }
}

/** The window is as high as the text. A part as high as the window would grow with it forever. */
const withSteadyHeights = (html: string) => html.replace(/([:\s(][\d.]+)[dls]?vh\b/g, '$1vw');

const html = withSteadyHeights(document.body.dataset.text ?? '');
const text = new DOMParser().parseFromString(html, 'text/html');
for (const element of text.querySelectorAll(unwanted)) element.remove();
text.querySelectorAll('*').forEach(clean);
document.body.append(...text.head.childNodes, ...text.body.childNodes);
