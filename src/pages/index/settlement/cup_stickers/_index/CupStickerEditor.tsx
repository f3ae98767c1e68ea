import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { isIos } from '#/adapter/systemUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import {
  boxStyle,
  type CupStickerInput,
  type CupStickerTemplate,
  labelStyle,
} from '#/api/records/cupSticker';
import { StickerCard, stickerPen } from '#/components/StickerCard';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { TextField } from '#/platform/TextField';
import { useLang } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';

export interface StickerTexts {
  to: string;
  from: string;
  content: string;
}

interface Props {
  template: CupStickerTemplate;
  isCurrent: boolean;
  texts: StickerTexts;
  onWrite: (box: CupStickerInput, text: string) => void;
}

export const fieldOf = ({ type, key }: CupStickerInput): keyof StickerTexts =>
  type === 'multi' || key === 'content' ? 'content' : key === 'to' ? 'to' : 'from';

/** Shows a sticker as it will be printed. The customer edits its texts in place. */
export const CupStickerEditor = ({ template, isCurrent, texts, onWrite }: Props) => {
  const { bgImage, option, infoBehind } = template;
  return (
    <StickerCard
      bgImage={bgImage}
      toStyle={labelStyle(option.to)}
      formStyle={labelStyle(option.from)}
    >
      {option.input.map((box) => (
        <StickerBox
          key={fieldOf(box)}
          box={box}
          isCurrent={isCurrent}
          text={texts[fieldOf(box)]}
          hint={infoBehind}
          onWrite={(text) => onWrite(box, text)}
        />
      ))}
    </StickerCard>
  );
};

interface BoxProps {
  box: CupStickerInput;
  isCurrent: boolean;
  text: string;
  /** Placeholder of the message. */
  hint?: string;
  onWrite: (text: string) => void;
}

const longestName = 40;
/** Lines of text that fit on the label. */
const fullLines = 3;

/** Becomes a text field only after a tap, because a field would prevent swiping. */
const StickerBox = observer(({ box, isCurrent, text, hint, onWrite }: BoxProps) => {
  const texts = useLang('settlement');
  const [isWriting, setIsWriting] = useState(false);
  const [lines, setLines] = useState(1);
  useEffect(() => {
    if (!isCurrent) setIsWriting(false);
  }, [isCurrent]);
  useEffect(() => {
    if (isIos() && lines > fullLines) void UiFeedback.showToast({ title: checkoutTexts.cupLines });
  }, [lines]);

  const isMessage = fieldOf(box) === 'content';
  const placeholder = {
    to: texts.sett_cup_to_placeholder,
    from: texts.sett_cup_from_placeholder,
    content: hint,
  }[fieldOf(box)];
  const pen = stickerPen(box);
  const look = [styles.text, pen];
  return (
    <View style={[boxStyle(box), !isMessage && styles.single]}>
      {isWriting ? (
        <TextField
          autoFocus
          allowFontScaling={false}
          multiline={isMessage}
          aria-label={placeholder}
          placeholder={placeholder}
          placeholderTextColor={colors.quiet}
          maxLength={
            isMessage ? box.limit || undefined : Math.min(box.limit || longestName, longestName)
          }
          value={text}
          style={[look, styles.input, isMessage && styles.message]}
          onChangeText={onWrite}
          onBlur={() => setIsWriting(false)}
          onContentSizeChange={({ nativeEvent }) =>
            setLines(Math.round(nativeEvent.contentSize.height / pen.lineHeight))
          }
        />
      ) : (
        <Tappable
          aria-label={text || placeholder}
          hitSlop={isMessage ? undefined : 12}
          style={isMessage && styles.message}
          onPress={() => setIsWriting(true)}
        >
          <Text
            allowFontScaling={false}
            numberOfLines={isMessage ? undefined : 1}
            style={[look, !text && { color: colors.off }]}
          >
            {text || placeholder}
          </Text>
        </Tappable>
      )}
      {isMessage && (
        <Text allowFontScaling={false} style={styles.count}>
          {text.length}/40
        </Text>
      )}
    </View>
  );
});

const styles = createStyles({
  single: { justifyContent: 'flex-end' },
  text: { padding: 0, textAlign: 'left' },
  input: { width: '100%', outlineWidth: 0 },
  message: { flex: 1, textAlignVertical: 'top' },
  count: { fontSize: 10, lineHeight: 14, textAlign: 'right', color: colors.quiet },
});
