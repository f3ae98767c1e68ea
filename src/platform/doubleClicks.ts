/**
 * A browser marks the words under a double click. Whoever clicks a button twice has the next page under the second
 * one, and means none of its words.
 */
export function keepWordsUnmarked() {
  let isButton = false;
  const onDown = (event: MouseEvent) => {
    const target = event.target as Element;
    if (event.detail === 1) isButton = !!target.closest('button, [tabindex="0"]');
    else if (isButton && !target.closest('input, textarea')) event.preventDefault();
  };
  document.addEventListener('mousedown', onDown, true);
}
