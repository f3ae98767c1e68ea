import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { Model } from './orders';

interface Props {
  lists: readonly { name?: string; model: Model }[];
  current: Model;
  onChoose: (model: Model) => void;
  onClickScan: () => void;
}

/** Says which orders are listed, and lets the customer choose others; the code of a receipt finds one more. */
export const InvoiceTabSelect = observer(({ lists, current, onChoose, onClickScan }: Props) => {
  const texts = useLang('invoice');
  const [isOpen, setIsOpen] = useState(false);
  const name = lists.find(({ model }) => model === current)?.name;
  return (
    <>
      <View style={styles.bar}>
        <Tappable aria-expanded={isOpen} style={styles.choice} onPress={() => setIsOpen(!isOpen)}>
          <Text style={styles.name}>{name}</Text>
          <Icon
            src="/img/index/menu_icon_zhankai_normal.png"
            style={[styles.arrow, isOpen && styles.turned]}
          />
        </Tappable>
        <Tappable style={styles.choice} onPress={onClickScan}>
          <Icon src="/img/invoice/scan_icon.png" style={styles.scan} />
          <Text style={styles.link}>{texts.invoice_scan_open}</Text>
        </Tappable>
      </View>
      {isOpen && (
        <View style={styles.layer}>
          <Pressable
            aria-hidden
            tabIndex={-1}
            style={StyleSheet.absoluteFill}
            onPress={() => setIsOpen(false)}
          />
          {lists.map(({ name: option, model }) => (
            <Tappable
              key={model}
              aria-current={model === current}
              style={styles.option}
              onPress={() => {
                setIsOpen(false);
                onChoose(model);
              }}
            >
              <Text style={[styles.name, model === current && styles.link]}>{option}</Text>
            </Tappable>
          ))}
        </View>
      )}
    </>
  );
});

const barHeight = 50;

const styles = createStyles({
  bar: {
    height: barHeight,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
    backgroundColor: '#fff',
  },
  choice: { minHeight: 44, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: type.label,
  link: { ...type.label, color: colors.link },
  arrow: { width: 14, height: 14 },
  turned: { transform: [{ rotate: '180deg' }] },
  scan: { width: 18, height: 18 },
  layer: {
    position: 'absolute',
    top: barHeight,
    right: 0,
    bottom: 0,
    left: 0,
    zIndex: layers.notice,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  option: {
    minHeight: 50,
    paddingHorizontal: 16,
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
});
