import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import { couponTexts } from '#/texts/coupon';

interface Props {
  text: string;
  /** Title of the dialog that shows the full text. */
  title?: string;
}

const highest = () => u(type.text.lineHeight * 3) * textScale();

/** The first three lines of a text, with a link to the rest if it is longer. */
export const ClampedRuleText = observer(({ text, title }: Props) => {
  const [isCut, setIsCut] = useState(false);
  const { common_i_know } = useLang('common');
  const readAll = () =>
    void UiFeedback.showModal({
      title,
      content: text,
      showCancel: false,
      confirmText: common_i_know,
    });
  return (
    <View style={styles.rule}>
      <View style={[styles.clip, { maxHeight: highest() }]}>
        <Text
          style={styles.text}
          // Allows for rounding.
          onLayout={({ nativeEvent }) => setIsCut(nativeEvent.layout.height > highest() + 1)}
        >
          {text}
        </Text>
      </View>
      {isCut && (
        <Text role="link" style={styles.more} onPress={readAll}>
          {couponTexts.more}
        </Text>
      )}
    </View>
  );
});

const styles = createStyles({
  rule: { flex: 1 },
  clip: { overflow: 'hidden' },
  text: type.text,
  more: { ...type.text, alignSelf: 'flex-end', color: colors.link },
});
