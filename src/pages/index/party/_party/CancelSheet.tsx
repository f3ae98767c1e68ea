import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, Text } from 'react-native';
import { asksForLogin } from '#/api/client';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { DialogButtons } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { CancelReason } from './RoomActions';
import type { RoomParts } from './view';

/** Lets the master cancel the group order, optionally with a reason. */
export const CancelSheet = observer(({ room, actions }: Pick<RoomParts, 'room' | 'actions'>) => {
  const texts = useLang('party');
  const [selected, select] = useState<CancelReason>();
  const { isShowDropupModal, cancelReasonList, closeCancelSheet, onSetCancelOrder } = actions;
  // The sheet would cover the login that the page shows.
  const needsLogin = asksForLogin(room.obstacle?.code);
  return (
    <Sheet
      title={texts.party_cancel_party_order}
      visible={isShowDropupModal && !needsLogin}
      style={styles.sheet}
      onClose={closeCancelSheet}
    >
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
        <AlertText style={styles.refusal}>{actions.cancelRefusal}</AlertText>
      )}
      <DialogButtons
        choices={[
          { text: texts.party_no_cancel, onPress: closeCancelSheet },
          { text: texts.party_confirm_cancel, onPress: () => onSetCancelOrder(selected) },
        ]}
      />
    </Sheet>
  );
});

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingBottom: 16 },
  subtitle: { ...type.text, textAlign: 'center' },
  list: { maxHeight: 300, marginTop: 12 },
  question: { ...type.note, marginTop: 8 },
  reason: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  name: { ...type.label, flex: 1, marginRight: 12 },
  mark: { width: 20, height: 20 },
  refusal: { ...type.text, marginTop: 14, textAlign: 'center', color: colors.red },
});
