import type { MouseEvent } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { StyleSheet } from 'react-native-web';
import { useSeenTaps } from './doubleTap';
import { hitRoom } from './hitRoom';
import type { PlainButtonProps, PlainTextProps, PlainViewProps } from './Plain';
import { styledElement } from './styledElement';

// The usual components listen, measure and know their direction: in a long list, that is most of the work.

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
  // Its look under the finger stands beside the page's own styles.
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

// Named like this, a style gives way to every other.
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
    // Japanese lines end between phrases, and begin with no small letter.
    wordBreak: 'auto-phrase',
    lineBreak: 'strict',
  },
  button: { cursor: 'pointer', touchAction: 'manipulation', userSelect: 'none' },
  disabled: { pointerEvents: 'box-none' },
});
