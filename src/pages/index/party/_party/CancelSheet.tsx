import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Sheet } from '#/kit/Sheet';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { CancelReason } from './RoomActions';
import { RoomButton } from './RoomButton';
import type { RoomParts } from './view';

/** Ends the group order for everybody, with a reason if the master likes to give one. */
export const CancelSheet = observer(({ room, actions }: Pick<RoomParts, 'room' | 'actions'>) => {
  const texts = useLang('party');
  const [selected, select] = useState<CancelReason>();
  const { isShowDropupModal, cancelReasonList, closeCancelSheet, onSetCancelOrder } = actions;
  return (
    <Sheet
      name={texts.party_cancel_party_order}
      visible={isShowDropupModal}
      style={styles.sheet}
      onClose={closeCancelSheet}
    >
      <Text role="heading" style={styles.title}>
        {texts.party_cancel_party_order}
      </Text>
      <Text style={styles.subtitle}>
        {room.isTakeaway ? texts.party_cancel_tips : texts.party_cancel_tips_self}
      </Text>
      {cancelReasonList.length > 0 && (
        <ScrollView style={styles.list}>
          <Text style={styles.question}>{texts.party_cancel_title}</Text>
          {cancelReasonList.map((reason) => {
            const isSelected = reason.id === selected?.id;
            return (
              <Tappable
                key={reason.id}
                role="checkbox"
                aria-checked={isSelected}
                style={styles.reason}
                onPress={() => select(isSelected ? undefined : reason)}
              >
                <Text style={styles.name}>{reason.name}</Text>
                <Icon
                  src={`/img/common/${isSelected ? 'selected' : 'unselected'}-icon.png`}
                  style={styles.mark}
                />
              </Tappable>
            );
          })}
        </ScrollView>
      )}
      {!!actions.cancelRefusal && (
        <Text role="alert" style={styles.refusal}>
          {actions.cancelRefusal}
        </Text>
      )}
      <View style={styles.buttons}>
        <RoomButton isWide text={texts.party_no_cancel} onPress={closeCancelSheet} />
        <RoomButton
          isWide
          isMain
          text={texts.party_confirm_cancel}
          onPress={() => onSetCancelOrder(selected)}
        />
      </View>
    </Sheet>
  );
});

const styles = createStyles({
  sheet: { paddingTop: 20 },
  title: {
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.ink,
  },
  subtitle: {
    marginTop: 6,
    marginHorizontal: 24,
    fontSize: 13,
    lineHeight: 18,
    textAlign: 'center',
    color: colors.text,
  },
  list: { maxHeight: 300, marginTop: 12, paddingHorizontal: 20 },
  question: { marginTop: 8, fontSize: 13, lineHeight: 18, color: colors.quiet },
  reason: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  name: { flex: 1, marginRight: 12, fontSize: 15, lineHeight: 21, color: colors.ink },
  mark: { width: 20, height: 20 },
  refusal: { marginTop: 14, fontSize: 13, textAlign: 'center', color: colors.red },
  buttons: { padding: 20, paddingBottom: 16, flexDirection: 'row', gap: 12 },
});
