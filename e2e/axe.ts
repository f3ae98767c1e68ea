import axe from 'axe-core';
import type { Page } from 'playwright-core';

declare const window: { axe: typeof axe };

/** Has a page judged, also after it has loaded another document. */
export const prepareAxe = (page: Page) => page.addInitScript(axe.source);

/** What a page says wrongly, or not at all, to those who hear it; of others, only what they can't read. */
export async function violationsOf(page: Page) {
  const { violations } = await page.evaluate(() =>
    window.axe.run(document, {
      runOnly: ['wcag2a', 'wcag2aa'],
      rules: {
        'aria-dialog-name': { enabled: true },
        // A browser lets keys scroll what has nothing else for them.
        'scrollable-region-focusable': { enabled: false },
      },
    }),
  );
  return violations.flatMap(({ id, nodes }) => nodes.map((node) => ({ id, ...node })));
}

/** Choices and links that keys can't use: arrows lead through a group, and Tab only to what it knows. */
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
