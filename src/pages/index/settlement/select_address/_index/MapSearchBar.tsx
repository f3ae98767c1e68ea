import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, Text, TextInput, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';

interface Props {
  placeholder?: string;
  /** Makes the bar a button that opens the search. */
  disabled?: boolean;
  autoFocus?: boolean;
  isShowClearBtn?: boolean;
  isShowCancelBtn?: boolean;
  onInputClick?: () => void;
  /** Called when the customer pauses typing. */
  onInputChangeText?: (text: string) => void;
  onClearClick?: () => void;
  onCancelClick?: () => void;
}

const typingPause = 300;
const unfolding = 300;

/** Passes on the latest text once the customer pauses typing. */
function usePause(call: (text: string) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latest = useRef(call);
  latest.current = call;
  const stop = () => clearTimeout(timer.current);
  useEffect(() => () => clearTimeout(timer.current), []);
  const note = (text: string) => {
    stop();
    timer.current = setTimeout(() => latest.current(text), typingPause);
  };
  return { note, stop };
}

/** Slides in beside the field, shortly after the field has appeared. */
function CancelButton({ text, onPress }: { text?: string; onPress?: () => void }) {
  const shown = useRef(new Animated.Value(0)).current;
  const [width, setWidth] = useState<number>();
  useEffect(() => {
    const unfold = Animated.timing(shown, {
      toValue: 1,
      delay: unfolding,
      duration: unfolding,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false,
    });
    unfold.start();
    return () => unfold.stop();
  }, [shown]);
  const marginRight = shown.interpolate({ inputRange: [0, 1], outputRange: [-(width ?? 0), 0] });
  return (
    <Animated.View
      style={[width === undefined && styles.unmeasured, { marginRight, opacity: shown }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <Tappable hitSlop={10} style={styles.cancel} onPress={onPress}>
        <Text numberOfLines={1} style={textStyles.label}>
          {text}
        </Text>
      </Tappable>
    </Animated.View>
  );
}

export const MapSearchBar = observer((props: Props) => {
  const { placeholder = '', disabled = false, autoFocus = false } = props;
  const { onInputClick, onInputChangeText, onClearClick } = props;
  const texts = useLang('address');
  const [currentText, setCurrentText] = useState('');
  const [showClearBtn, setShowClearBtn] = useState(false);
  const { note, stop } = usePause((text) => {
    setShowClearBtn(!!text);
    onInputChangeText?.(text);
  });
  const clear = () => {
    stop();
    setCurrentText('');
    setShowClearBtn(false);
    onClearClick?.();
  };

  if (disabled) {
    return (
      <View style={styles.bar}>
        <Tappable aria-label={placeholder} style={styles.field} onPress={onInputClick}>
          <Icon src="/img/common/search-icon.png" style={styles.icon} />
          <Text numberOfLines={1} style={styles.placeholder}>
            {placeholder}
          </Text>
        </Tappable>
      </View>
    );
  }
  return (
    <View style={styles.bar}>
      <View style={styles.field}>
        <Icon src="/img/common/search-icon.png" style={styles.icon} />
        <TextInput
          autoFocus={autoFocus}
          role="searchbox"
          aria-label={placeholder}
          placeholder={placeholder}
          placeholderTextColor={colors.quiet}
          returnKeyType="search"
          autoCorrect={false}
          value={currentText}
          style={styles.input}
          onPressIn={onInputClick}
          onChangeText={(text) => {
            setCurrentText(text);
            note(text);
          }}
        />
        {props.isShowClearBtn && showClearBtn && (
          <Tappable aria-label={commonTexts.clearText} hitSlop={12} onPress={clear}>
            <Icon src="/img/common/image-delete.png" style={styles.icon} />
          </Tappable>
        )}
      </View>
      {props.isShowCancelBtn && (
        <CancelButton text={texts.common_cancel} onPress={props.onCancelClick} />
      )}
    </View>
  );
});

const styles = createStyles({
  bar: { height: 58, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center' },
  field: {
    flex: 1,
    height: 38,
    paddingHorizontal: 14,
    borderRadius: 19,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: colors.ground,
  },
  icon: { width: 16, height: 16 },
  placeholder: { ...type.text, flex: 1, color: colors.quiet },
  input: {
    flex: 1,
    minWidth: 0,
    height: 38,
    padding: 0,
    fontSize: 14,
    color: colors.ink,
    outlineWidth: 0,
  },
  /** Takes no room from the field until its width is known. */
  unmeasured: { position: 'absolute' },
  cancel: { height: 38, paddingLeft: 14, justifyContent: 'center' },
});
