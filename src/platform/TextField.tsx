import { type Ref, useEffect, useReducer, useRef } from 'react';
import { Platform, TextInput, type TextInputProps } from 'react-native';
import { cutText } from '#/utils/cutText';

/** Letters of a swiped syllable, with a space before it. */
const longestSyllable = 7;

/** Characters, and the number keys that stand for them on iPhones. */
const eastAsian = /[➋-➒\u3040-\u312f\u3400-\u9fff]/;

/**
 * Ends of texts in which a character may still be being typed: by its sound (in Latin letters, on
 * number keys, in kana or Bopomofo) or by its parts, as in Hong Kong.
 */
const unfinished =
  /[a-zü'➋-➒ぁ-ヿㄅ-ㄯ日月金木水火土竹戈十大中一弓人心手口尸廿山女田難卜重丨丿丶乛]$/;

/** iPhones put it between the syllables that are still being typed. */
const syllableSpace = /\u2006/g;

/** Splits an edited text behind what was typed or pasted. */
function splitAtCursor(before: string, text: string) {
  const [old, now] = [[...before], [...text]];
  let same = 0;
  while (same < old.length && old.at(-1 - same) === now.at(-1 - same)) same += 1;
  const cursor = now.length - same;
  return [now.slice(0, cursor).join(''), now.slice(cursor).join('')] as const;
}

/** Milliseconds that the keyboard may need for the next letter, or the customer to choose a character. */
const typingPause = 10_000;

const lengthOf = (text: string) => text.length;

interface Props extends TextInputProps {
  ref?: Ref<TextInput>;
  /** What `maxLength` limits instead of the number of characters. Must not be less than that. */
  measure?: typeof lengthOf;
}

/**
 * A text field whose `maxLength` leaves room to type the last character. iPhones would also count
 * the letters that become a Chinese or Japanese character. There, the field shows them beyond the
 * limit until the character is finished, or nothing follows, as browsers do by themselves.
 * `onChangeText` always gets a text that keeps to the limit.
 */
export function TextField({ measure = lengthOf, ...props }: Props) {
  const { value = '', maxLength = Number.POSITIVE_INFINITY, onChangeText, onBlur } = props;
  const typing = useRef<{ text: string; value: string }>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [, rerender] = useReducer((times: number) => times + 1, 0);
  useEffect(() => () => clearTimeout(timer.current), []);
  if (Platform.OS === 'android' && measure === lengthOf) return <TextInput {...props} />;

  const shown = typing.current?.value === value ? typing.current.text : value;
  const endTyping = () => {
    clearTimeout(timer.current);
    typing.current = undefined;
    rerender();
  };
  const write = (text: string) => {
    const letters = text.replace(syllableSpace, '');
    // A text that was too long before can be shortened step by step.
    const longest = Math.max(maxLength, measure(value));
    const [typed, rest] = splitAtCursor(value, letters);
    const isLong = measure(letters) > longest;
    // Browsers let nothing else exceed the limit.
    const isComposing = letters !== text || (Platform.OS === 'web' && letters.length > longest);
    const fitting = isLong ? cutText(typed, longest - measure(rest), '', measure) + rest : letters;
    endTyping();
    const isTyped = text.length - shown.length <= longestSyllable;
    const mayBeUnfinished = isLong && isTyped && eastAsian.test(text) && unfinished.test(typed);
    if (isComposing || mayBeUnfinished) typing.current = { text, value: fitting };
    if (mayBeUnfinished && !isComposing) timer.current = setTimeout(endTyping, typingPause);
    onChangeText?.(fitting);
  };
  return (
    <TextInput
      {...props}
      maxLength={Platform.OS === 'ios' ? undefined : props.maxLength}
      value={shown}
      onChangeText={write}
      onBlur={(event) => {
        endTyping();
        onBlur?.(event);
      }}
    />
  );
}
