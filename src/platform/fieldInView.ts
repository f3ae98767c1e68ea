import { Keyboard, Platform, type ScrollView, TextInput } from 'react-native';

/** Points between the field and what has risen with the keyboard. */
const room = 12;

/** Scrolls what is typed into clear of the keyboard, and of the page's buttons above it. */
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

/** Android's scroll views do it by themselves when they become smaller. */
export function keepFieldInView() {
  if (Platform.OS === 'ios') Keyboard.addListener('keyboardDidShow', showField);
}
