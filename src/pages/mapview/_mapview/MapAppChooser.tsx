import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { colors } from '#/config/colors';
import { platformName } from '#/config/platformName';
import { createStyles } from '#/framework/units';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  /** Above 0 the sheet is open. A higher number opens it again. */
  show?: number;
  isBaidu: boolean;
  isGaode: boolean;
  isGoogle: boolean;
  /** 0 Baidu Map, 1 AMap, 2 Google Maps. */
  onItemSelected: (index: number) => void;
}

/** Sheet for choosing the app that navigates to the place. */
export const MapAppChooser = observer((props: Props) => {
  const { show = -1, isBaidu, isGaode, isGoogle, onItemSelected } = props;
  const texts = useLang('common');
  /** Value of `show` at which the customer closed the sheet. */
  const [closed, setClosed] = useState(0);
  const gaode = platformName() === 'android' ? texts.common_gaode_map : texts.common_apple_map;
  const rows = [
    { isThere: isBaidu, name: texts.common_baidu_map },
    { isThere: isGaode, name: gaode },
    { isThere: isGoogle, name: 'Google Map' },
  ];
  const choose = (index: number) => {
    setClosed(0);
    onItemSelected(index);
  };
  return (
    <Sheet
      name={rows.map(({ name }) => name).join(', ')}
      visible={show > 0 && show !== closed}
      onClose={() => setClosed(show)}
    >
      {rows.map(
        ({ isThere, name }, index) =>
          isThere && (
            <Tappable key={name} style={styles.row} onPress={() => choose(index)}>
              <Text style={styles.name}>{name}</Text>
            </Tappable>
          ),
      )}
    </Sheet>
  );
});

const styles = createStyles({
  row: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  name: type.item,
});
