import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { useStores } from '#/store/context';
import type { Facts } from './facts';

/** Not translated, because customers read them out to support. */
const lines: [label: string, fact: keyof Facts][] = [
  ['App Name：', 'appName'],
  ['System：', 'systemName'],
  ['System Version：', 'systemVersion'],
  ['System API：', 'apiLevel'],
  ['Device Name：', 'deviceName'],
  ['Device Brand：', 'brand'],
  ['Device Model：', 'model'],
  ['Device Factory：', 'product'],
  ['App Version：', 'shellVersion'],
  ['Software Version：', 'appVersion'],
  ['Language Version：', 'textsVersion'],
  ['System Language：', 'systemLanguage'],
  ['Weapp Version：', 'miniProgramVersion'],
  ['Build Number：', 'buildNumber'],
  ['Bundle Id：', 'bundleId'],
  ['Device Id: ', 'deviceId'],
  ['Unique Id: ', 'uniqueId'],
  ['Is Emulator: ', 'isEmulator'],
  ['Is Tablet: ', 'isTablet'],
  ['Is Landscape: ', 'isLandscape'],
  ['Location Enable：', 'isLocationEnabled'],
  ['Net Status：', 'network'],
  ['T-Zone：', 'timeZone'],
  ['Sim Area：', 'simCountry'],
];

/** Details of the phone and the app that help support to find a problem. */
export const Diagnostics = observer(({ facts, close }: { facts: Facts; close: () => void }) => {
  const { id } = useStores().user.userInfo;
  return (
    <Box name="Diagnostics" style={styles.card} onClose={close}>
      <View style={styles.lines}>
        {lines.map(([label, fact]) => (
          <Text key={fact} style={styles.line} allowFontScaling={false} selectable>
            {`${label}${facts[fact]}`}
          </Text>
        ))}
        <Text style={styles.line} allowFontScaling={false} selectable>
          {`User Id：${id || ''}`}
        </Text>
      </View>
      <Button kind="quiet" text="Close" onPress={close} />
    </Box>
  );
});

const styles = createStyles({
  card: { width: '80%', padding: 0 },
  lines: { paddingHorizontal: 20, paddingVertical: 18 },
  line: type.text,
});
