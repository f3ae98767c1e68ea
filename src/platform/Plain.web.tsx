import type { MouseEvent } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { StyleSheet } from 'react-native-web';
import { useSeenTaps } from './doubleTap';
import { hitRoom } from './hitRoom';
import type { PlainButtonProps, PlainTextProps, PlainViewProps } from './Plain';
import { styledElement } from './styledElement';

// React Native's components observe their size and text direction, which takes most of the time in
// long lists.

export const PlainView = ({ style, ...props }: PlainViewProps) =>
  styledElement('div', [styles.view$raw, style], props);

export const PlainText = ({ lines = 0, style, children }: PlainTextProps) => {
  const most = lines > 1 && [styles.lines, { WebkitLineClamp: lines }];
  return styledElement('div', [styles.text$raw, lines === 1 && styles.line, most, style], {
    children,
  });
};

export function PlainButton({ style, hitSlop, onPress, children, ...props }: PlainButtonProps) {
  const { disabled, 'aria-label': name } = props;
  const press = useSeenTaps(onPress, name);
  const onClick = (event: MouseEvent) => {
    event.stopPropagation();
    press?.(event as unknown as GestureResponderEvent);
  };
  const look = [styles.view$raw, disabled ? styles.disabled : styles.button, style];
  // The class `tap` fades the button while it is pressed; the page's own stylesheet defines it.
  const content = (
    <>
      {!disabled && hitRoom(hitSlop)}
      {children}
    </>
  );
  const said = { ...props, type: 'button', onClick, children: content };
  return styledElement('button', look, said, ' tap');
}

const reset = {
  backgroundColor: 'transparent',
  border: '0 solid black',
  boxSizing: 'border-box',
  margin: 0,
  padding: 0,
  position: 'relative',
};

// Styles whose names end in `$raw` have the lowest priority.
const styles = StyleSheet.create({
  view$raw: {
    ...reset,
    alignContent: 'flex-start',
    alignItems: 'stretch',
    display: 'flex',
    flexBasis: 'auto',
    flexDirection: 'column',
    flexShrink: 0,
    minHeight: 0,
    minWidth: 0,
    zIndex: 0,
  },
  text$raw: {
    ...reset,
    font: '14px System',
    textAlign: 'start',
    whiteSpace: 'pre-wrap',
    wordWrap: 'break-word',
  },
  line: { maxWidth: '100%', overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' },
  lines: {
    maxWidth: '100%',
    overflow: 'clip',
    display: '-webkit-box',
    WebkitBoxOrient: 'vertical',
    // Japanese text wraps between phrases, and no line starts with a small kana.
    wordBreak: 'auto-phrase',
    lineBreak: 'strict',
  },
  button: { cursor: 'pointer', touchAction: 'manipulation', userSelect: 'none' },
  disabled: { pointerEvents: 'box-none' },
});
