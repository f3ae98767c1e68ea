/**
 * Editors paste much from pages and letters for wider windows. What fits stays as they made it. The
 * rest becomes narrower, piece by piece; a table that can't scrolls sideways.
 */
export const fitStyles = `
[data-wide], [data-wide=table] img, [data-wide*=flex] img { box-sizing: border-box !important; min-width: 0 !important; max-width: 100% !important; }
[data-wide*=flex] > * { flex-shrink: 1 !important; }
[data-wide*=grid] { display: block !important; }
[data-wide=table] { overflow-wrap: break-word; }
[data-wide=scroll] { display: block !important; overflow-x: auto !important; }
/* Within a table, a share of the width limits nothing, unless it is the width itself. */
td [data-wide]:not(img) { width: 100% !important; }
[data-wide=table] td, [data-wide=table] th { width: auto !important; }
/* Long pictures are often cut into slices. */
img[data-wide] { min-height: 0 !important; vertical-align: bottom; }`;

/**
 * A script that returns the function which fits the document: anew after a change of its width, or
 * with a picture that has just loaded. It reads sizes and changes styles in turns, because each turn
 * costs a layout.
 */
export const fitScript = `function () {
  const { body } = document;
  const own = Array.from(body.querySelectorAll('*'), ({ style }) => [style, style && style.cssText]);
  const pictures = Array.from(body.querySelectorAll('img, video'));

  const isWide = (element) => {
    const { left, right } = element.getBoundingClientRect();
    return Math.max(right, left + element.scrollWidth) > body.clientWidth + 1;
  };

  const changeOf = (element) => {
    const room = body.clientWidth;
    const { style, offsetWidth, offsetHeight } = element;
    const { display, whiteSpace } = getComputedStyle(element);
    // Otherwise, the text beside a picture would leave it no room.
    const beside = /flex|table$/.test(display) ? Array.from(element.querySelectorAll('img')) : [];
    const widths = beside.map((image) => {
      const { length } = (image.closest('tr') || element).children;
      return Math.min(image.offsetWidth, room / (length + 1)) + 'px';
    });
    return () => {
      element.setAttribute('data-wide', display);
      beside.forEach((image, index) => image.style.setProperty('min-width', widths[index], 'important'));
      if (whiteSpace === 'nowrap') style.whiteSpace = 'normal';
      if (whiteSpace === 'pre') style.whiteSpace = 'pre-wrap';
      // A fixed height suits the old width: the text would run over the next one.
      if (offsetWidth > room) Object.assign(style, { height: 'auto', minHeight: offsetHeight * room / offsetWidth + 'px' });
    };
  };

  /** What is in an element often fits once the element does. */
  const fit = (elements) => {
    const wide = elements.filter((element) =>
      element.style && !/auto|scroll/.test(getComputedStyle(element).overflowX) && isWide(element),
    );
    wide.map(changeOf).forEach((change) => change());
    if (wide.length) fit(wide.flatMap(({ children }) => Array.from(children)));
  };

  const stillWide = () => Array.from(document.querySelectorAll('[data-wide]')).filter(isWide);

  return (picture) => {
    if (!body.clientWidth) return;
    if (!picture || picture.closest('table, [data-wide*=flex]')) {
      own.forEach(([style, text]) => {
        if (style && style.cssText !== text) style.cssText = text;
      });
      document.querySelectorAll('[data-wide]').forEach((element) => element.removeAttribute('data-wide'));
    }
    const widths = pictures.map((picture) => {
      const told = [picture.style.width, picture.getAttribute('width')].find((width) => /^[\\d.]+(px)?$/.test(width));
      return Math.max(picture.offsetWidth, parseFloat(told) || 0);
    });

    fit([body]);
    // A word is too long, such as an address. Only the second way makes the columns of a table narrower.
    stillWide()
      .filter((element) => !element.querySelector('[data-wide]'))
      .map(({ style, offsetWidth }) => [style, offsetWidth > body.clientWidth ? 'wordBreak' : 'overflowWrap'])
      .forEach(([style, way]) => {
        style[way] = 'break-word';
      });
    stillWide().forEach((element) => {
      if (element.tagName === 'TABLE') element.setAttribute('data-wide', 'scroll');
    });

    // The height follows the width.
    pictures
      .filter(({ offsetWidth }, index) => offsetWidth < widths[index])
      .forEach(({ style }) => style.setProperty('height', 'auto', 'important'));
  };
}`;
