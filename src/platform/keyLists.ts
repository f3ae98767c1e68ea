const stop = 'button:not([disabled]), [tabindex="0"]';
const steps: Record<string, 'nextElementSibling' | 'previousElementSibling'> = {
  ArrowDown: 'nextElementSibling',
  ArrowUp: 'previousElementSibling',
};

/** First focusable element of the next row that has one. */
function stopBeside(row: Element, side: (typeof steps)[string]) {
  let next = row[side];
  while (next && !next.querySelector(stop)) next = next[side];
  return next?.querySelector<HTMLElement>(stop);
}

/** Whether a row is neither scrolled away nor covered. */
function isSeen(row: Element) {
  const { left, top } = row.getBoundingClientRect();
  return row.contains(document.elementFromPoint(left + 1, top + 1));
}

/**
 * Makes a list a single tab stop, however long it is. Arrow keys move between rows, and Tab leaves
 * the list after the last button of a row. Coming back, the focus returns to the last row, or goes
 * to the first one in view.
 */
export function walkLists() {
  let isTab = false;
  let last: HTMLElement | undefined;

  document.addEventListener('keydown', (event) => {
    const element = event.target as HTMLElement;
    const row = element.closest('[role=listitem]');
    const list = row?.closest<HTMLElement>('[role=list]');
    isTab = event.key === 'Tab';
    // The browser moves the focus right after this event.
    if (isTab) setTimeout(() => (isTab = false));
    if (!row || !list) return;
    if (isTab) {
      const stops = row.querySelectorAll(stop);
      if (element !== stops[event.shiftKey ? 0 : stops.length - 1]) return;
      last = element;
      list.inert = true;
      const reopen = () => {
        list.inert = false;
      };
      // The list must be open again before the next key, which may come sooner than a timer. The
      // timer is for a focus that leaves the page.
      document.addEventListener('focusin', reopen, { once: true, capture: true });
      setTimeout(reopen);
      return;
    }
    const side = steps[event.key];
    const next = side && stopBeside(row, side);
    if (!next) return;
    next.focus();
    event.preventDefault();
  });

  document.addEventListener('focusin', ({ target, relatedTarget }) => {
    const list = (target as HTMLElement).closest('[role=list]');
    if (!isTab || !list || list.contains(relatedTarget as Node | null)) return;
    isTab = false;
    const first = [...list.children].find((row) => row.querySelector(stop) && isSeen(row));
    const next = last && list.contains(last) ? last : first?.querySelector<HTMLElement>(stop);
    next?.focus();
  });
}
