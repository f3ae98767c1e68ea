import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Sheet } from '#/kit/Sheet';
import { textStyles, type } from '#/kit/type';
import { useLang } from '#/store/context';

interface Props {
  visible: boolean;
  onClickAgree: () => void;
  onClickClose: () => void;
}

/** Asks for permission to pass the members and the bill to the wallet that collects the shares. */
export const SplitBillSheet = observer(({ visible, onClickAgree, onClickClose }: Props) => {
  const texts = useLang('party');
  return (
    <Sheet title={texts.party_application} visible={visible} onClose={onClickClose}>
      <View style={styles.content}>
        <Text style={textStyles.item}>{texts.party_authorize_title}</Text>
        {[texts.party_members_info, texts.party_bill_info].map((info) => (
          <View key={info} style={styles.info}>
            <View style={styles.bullet} />
            <Text style={styles.text}>{info}</Text>
          </View>
        ))}
        <Button text={texts.party_agree} style={styles.agree} onPress={onClickAgree} />
      </View>
    </Sheet>
  );
});

const styles = createStyles({
  content: { gap: 14, padding: 20 },
  info: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bullet: { width: 6, height: 6, borderRadius: 3, backgroundColor: colors.gold },
  text: { ...type.text, flex: 1 },
  agree: { marginTop: 24 },
});
