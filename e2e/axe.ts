import axe from 'axe-core';
import type { Page } from 'playwright-core';

declare const window: { axe: typeof axe };

/** Adds the accessibility checker to every document that the page loads. */
export const prepareAxe = (page: Page) => page.addInitScript(axe.source);

/** Accessibility errors on the page, mainly for screen readers. */
export async function violationsOf(page: Page) {
  const { violations } = await page.evaluate(() =>
    window.axe.run(document, {
      runOnly: ['wcag2a', 'wcag2aa'],
      rules: {
        'aria-dialog-name': { enabled: true },
        // Browsers let keys scroll areas without focusable elements.
        'scrollable-region-focusable': { enabled: false },
      },
    }),
  );
  return violations.flatMap(({ id, nodes }) => nodes.map((node) => ({ id, ...node })));
}

/** Elements that keys can't reach: radio buttons outside a group, and tappable elements without focus. */
export const unreachableOn = (page: Page) =>
  page.evaluate(() => {
    const known = 'a, button, input, textarea, iframe, [tabindex]';
    const isLost = (element: Element) =>
      element.matches('[role=radio]')
        ? !element.closest('[role=radiogroup]')
        : getComputedStyle(element).cursor === 'pointer' && !element.closest(known);
    return [...document.querySelectorAll('#root *, [aria-modal] *')]
      .filter((element) => element.checkVisibility() && isLost(element))
      .map((element) => `unreachable: ${element.outerHTML.slice(0, 160)}`);
  });
