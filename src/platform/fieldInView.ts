import { Keyboard, Platform, type ScrollView, TextInput } from 'react-native';

/** Points to leave between the focused field and what covers the page below it. */
const room = 12;

/**
 * Scrolls the focused field clear of the keyboard, and of the page's buttons above the keyboard.
 */
function showField() {
  const field = TextInput.State.currentlyFocusedInput();
  let around = field?.parentElement;
  while (around && !('scrollTo' in around)) around = around.parentElement;
  if (!around) return;
  const hidden =
    field.getBoundingClientRect().bottom + room - around.getBoundingClientRect().bottom;
  const scroll = around as typeof around & Pick<ScrollView, 'scrollTo'>;
  if (hidden > 0) scroll.scrollTo({ y: scroll.scrollTop + hidden });
}

/** Keeps focused fields visible on iOS. Android's scroll views do so by themselves. */
export function keepFieldInView() {
  if (Platform.OS === 'ios') Keyboard.addListener('keyboardDidShow', showField);
}
