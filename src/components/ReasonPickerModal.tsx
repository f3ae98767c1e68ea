import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { SheetHeader } from '#/kit/SheetHeader';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

export interface Reason {
  name: string;
  id: number | string;
}

interface Props<R extends Reason> {
  modalTitle: string;
  tagArray: R[];
  /** Name of the current reason, or empty. */
  chooseNow: string;
  onChooseTag: (reason: R) => void;
  onCloseModal: () => void;
}

/** Lets the customer pick a refund reason. Taps outside the panel reach the sheet behind it. */
export function ReasonPickerModal<R extends Reason>(props: Props<R>) {
  const { modalTitle, tagArray, chooseNow, onChooseTag, onCloseModal } = props;
  const [marked, setMarked] = useState({ among: tagArray, name: chooseNow });
  if (marked.among !== tagArray) setMarked({ among: tagArray, name: chooseNow });

  const choose = (reason: R) => {
    setMarked({ among: tagArray, name: reason.name });
    onChooseTag(reason);
  };

  return (
    <View style={styles.backdrop} pointerEvents="box-none">
      <View style={styles.panel}>
        <SheetHeader title={modalTitle} onClose={onCloseModal} />
        <ScrollView role="radiogroup" style={styles.list} contentContainerStyle={styles.reasons}>
          {tagArray.map((reason) => {
            const isChosen = reason.name === marked.name;
            const mark = isChosen ? 'round-black-selected' : 'round-white-unselected';
            return (
              <View key={reason.id} style={styles.reason}>
                <Text style={styles.name}>{reason.name}</Text>
                <Tappable
                  role="radio"
                  aria-label={reason.name}
                  aria-checked={isChosen}
                  hitSlop={13}
                  onPress={() => choose(reason)}
                >
                  <Icon src={`/img/common/${mark}.png`} style={styles.mark} />
                </Tappable>
              </View>
            );
          })}
        </ScrollView>
        <FootRoom />
      </View>
    </View>
  );
}

const styles = createStyles({
  backdrop: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    backgroundColor: 'rgba(52, 52, 52, 0.57)',
  },
  panel: {
    height: 420,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '#fff',
  },
  list: { flex: 1 },
  reasons: { paddingHorizontal: 20, paddingBottom: 16 },
  reason: { flexDirection: 'row', alignItems: 'center', minHeight: 50, gap: 16 },
  name: { ...type.text, flex: 1, color: colors.ink },
  mark: { width: 24, height: 24 },
});
