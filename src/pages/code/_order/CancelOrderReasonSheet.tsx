import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

const reasons = [0, 1, 2, 3, 4] as const;

interface Props {
  visible?: boolean;
  /** Why the server refused to cancel the order. */
  refusal?: string;
  onRequestClose: () => void;
  onConfirm: (reason: string) => void;
}

export const CancelOrderReasonSheet = observer((props: Props) => {
  const { visible = false, refusal, onRequestClose, onConfirm } = props;
  const texts = useLang('code');
  const [chosen, setChosen] = useState<(typeof reasons)[number]>();
  const confirm = () => {
    if (chosen !== undefined) onConfirm(texts[`take_cancel_order${chosen}`] ?? '');
  };
  return (
    <Sheet title={texts.take_cancel_reason} visible={visible} onClose={onRequestClose}>
      <View role="radiogroup" aria-label={texts.take_cancel_reason}>
        {reasons.map((reason) => {
          const isChosen = reason === chosen;
          return (
            <Tappable
              key={reason}
              role="radio"
              aria-checked={isChosen}
              style={styles.reason}
              onPress={() => setChosen(reason)}
            >
              <Text style={styles.name}>{texts[`take_cancel_order${reason}`]}</Text>
              <Icon
                src={`/img/common/${isChosen ? 'selected' : 'unselected'}-icon.png`}
                style={styles.mark}
              />
            </Tappable>
          );
        })}
      </View>
      {!!refusal && <AlertText style={styles.refusal}>{refusal}</AlertText>}
      <Button
        aria-disabled={chosen === undefined}
        text={texts.take_cancel_button}
        style={styles.confirm}
        onPress={confirm}
      />
    </Sheet>
  );
});

const styles = createStyles({
  reason: {
    minHeight: 52,
    marginHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
  name: { ...type.text, flex: 1, marginRight: 12, color: colors.ink },
  mark: { width: 20, height: 20 },
  refusal: {
    ...type.text,
    marginHorizontal: 20,
    marginTop: 14,
    textAlign: 'center',
    color: colors.red,
  },
  confirm: { marginHorizontal: 20, marginTop: 20, marginBottom: 12 },
});
