import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { AboveSheet } from './AboveSheet';
import { FootRoom } from './FootRoom';
import { SlideModal } from './SlideModal';
import { type } from './type';

interface Props {
  visible: boolean;
  /** Label for screen readers. */
  name?: string;
  buttons: string[];
  onItemClick: (index: number) => void;
  onSpaceClick: () => void;
  onCancelClick: () => void;
}

/** A list of actions at the foot of the window. It stays open until its owner hides it. */
export const ActionSheet = observer((props: Props) => {
  const {
    name = props.buttons.join(', '),
    visible,
    buttons,
    onItemClick,
    onSpaceClick,
    onCancelClick,
  } = props;
  const texts = useLang('common');
  return (
    <SlideModal
      name={name}
      visible={visible}
      animationType="slide"
      cancelable={false}
      onBackPress={onCancelClick}
    >
      <AboveSheet onPress={onSpaceClick} />
      <View style={styles.body}>
        {buttons.map((text, index) => (
          <Tappable
            key={text}
            style={[styles.button, styles.line]}
            onPress={() => onItemClick(index)}
          >
            <Text style={styles.text}>{text}</Text>
          </Tappable>
        ))}
        <View style={styles.gap} />
        <Tappable style={styles.button} onPress={onCancelClick}>
          <Text style={styles.text}>{texts.common_cancel}</Text>
        </Tappable>
        <FootRoom />
      </View>
    </SlideModal>
  );
});

const styles = createStyles({
  body: {
    overflow: 'hidden',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '#fff',
  },
  button: { height: 44, alignItems: 'center', justifyContent: 'center' },
  line: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.line },
  text: type.item,
  gap: { height: 20, backgroundColor: colors.ground },
});
