/**
 * The key that presses an element of each role. Browsers and `Pressable` handle Enter on all
 * others.
 */
const pressing: Record<string, string> = {
  link: 'Enter',
  checkbox: ' ',
  radio: ' ',
  switch: ' ',
  tab: ' ',
};
const groups: Record<string, string> = { radio: '[role=radiogroup]', tab: '[role=tablist]' };
const steps: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

const isNative = (element: HTMLElement) => element.hasAttribute('href');

/** Moves the focus to the next option of the same group, and from the last to the first. */
function move(element: HTMLElement, role: string, step: number) {
  const group = groups[role] && element.closest(groups[role]);
  if (!group) return false;
  const others = [...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([disabled])`)];
  const next = others.at((others.indexOf(element) + step) % others.length);
  next?.focus();
  // If Tab only reaches the chosen option, arrow keys also choose.
  if (next && next.tabIndex < 0 && document.activeElement === next) next.click();
  return true;
}

/** Makes elements react to the keys that their ARIA roles promise. */
export function pressByKeys() {
  const press = (event: KeyboardEvent) => {
    const element = event.target as HTMLElement;
    const role = element.getAttribute('role') ?? '';
    const step = steps[event.key];
    if (event.altKey || event.ctrlKey || event.metaKey || isNative(element)) return;
    if (pressing[role] === event.key) {
      if (!event.repeat) element.click();
    } else if (!step || !move(element, role, step)) return;
    // Keeps the page from scrolling.
    event.preventDefault();
  };
  // Listens in the capture phase, because `Pressable` stops Enter on its links without opening
  // them.
  document.addEventListener('keydown', press, true);
}
