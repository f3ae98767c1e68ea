/** Matches what people see as one character, such as a flag or a family. */
const character = /\p{RI}{2}|.(?:[\p{M}\p{EMod}\u{E0020}-\u{E007F}]|\u200D.)*/gsu;

/** Shortens a text to this length without splitting a character. Only shortened texts get the `end`. */
export function cutText(
  text: string,
  longest: number,
  end = '',
  measure = (part: string) => part.length,
) {
  if (measure(text) <= longest) return text;
  let cut = '';
  for (const next of text.match(character) ?? []) {
    if (measure(cut + next) > longest) break;
    cut += next;
  }
  return cut + end;
}
