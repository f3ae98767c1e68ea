/** What presses an element of each role; a browser and its buttons see to Enter on all others. */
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

/** To the next one of those among which it is chosen, and from the last to the first. */
function move(element: HTMLElement, role: string, step: number) {
  const group = groups[role] && element.closest(groups[role]);
  if (!group) return false;
  const others = [...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([disabled])`)];
  const next = others.at((others.indexOf(element) + step) % others.length);
  next?.focus();
  // Where Tab leads to the chosen one alone, arrows choose.
  if (next && next.tabIndex < 0 && document.activeElement === next) next.click();
  return true;
}

/** Whatever can be tapped also answers the keys that its role promises. */
export function pressByKeys() {
  const press = (event: KeyboardEvent) => {
    const element = event.target as HTMLElement;
    const role = element.getAttribute('role') ?? '';
    const step = steps[event.key];
    if (event.altKey || event.ctrlKey || event.metaKey || isNative(element)) return;
    if (pressing[role] === event.key) {
      if (!event.repeat) element.click();
    } else if (!step || !move(element, role, step)) return;
    // Else the page scrolls.
    event.preventDefault();
  };
  // Before `Pressable`, which keeps the Enter of its links to itself and doesn't open them.
  document.addEventListener('keydown', press, true);
}
