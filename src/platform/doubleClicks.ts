/**
 * Prevents a double click on a button from selecting text. Browsers select the word under the
 * second click, where the next page may already be.
 */
export function preventDoubleClickSelection() {
  let isButton = false;
  const onDown = (event: MouseEvent) => {
    const target = event.target as Element;
    if (event.detail === 1) isButton = !!target.closest('button, [tabindex="0"]');
    else if (isButton && !target.closest('input, textarea')) event.preventDefault();
  };
  document.addEventListener('mousedown', onDown, true);
}
