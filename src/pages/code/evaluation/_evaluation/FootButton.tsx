import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { ZvCommonBtn } from '#/kit/ZvCommonBtn';

/** Stays in view while the page above it scrolls. */
export const FootButton = ({ text, onPress }: { text?: string; onPress: () => void }) => (
  <View style={styles.foot}>
    <View style={styles.bar}>
      <ZvCommonBtn
        text={text}
        compStyle={styles.button}
        textStyle={styles.text}
        onClick={onPress}
      />
    </View>
    <AdapterButton isOnlyEmpty />
  </View>
);

const styles = createStyles({
  foot: { borderTopWidth: 1, borderColor: colors.line, backgroundColor: '#fff' },
  bar: { height: 66, paddingHorizontal: 16, justifyContent: 'center' },
  button: { height: 46, borderWidth: 0, borderRadius: 23, backgroundColor: colors.gold },
  text: { fontWeight: '600', color: '#fff' },
});
