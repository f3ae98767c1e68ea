import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AboveSheet } from '#/kit/AboveSheet';
import { Icon } from '#/kit/Icon';
import { SlideModal } from '#/kit/SlideModal';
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

/** Menu to choose a list of orders, with a button to scan the code of a receipt. */
export const InvoiceTabSelect = observer(({ lists, current, onChoose, onClickScan }: Props) => {
  const texts = useLang('invoice');
  const bar = useRef<View>(null);
  /** Lower edge of the bar in the window; undefined while the menu is closed. */
  const [top, setTop] = useState<number>();
  const isOpen = top !== undefined;
  const open = () =>
    bar.current?.measureInWindow((_left, above, _width, height) => setTop(above + height));
  const close = () => setTop(undefined);
  const name = lists.find(({ model }) => model === current)?.name;
  return (
    <>
      <View ref={bar} style={styles.bar}>
        <Tappable aria-expanded={isOpen} style={styles.choice} onPress={open}>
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
        <SlideModal visible name={name} onBackPress={close}>
          <View style={{ height: top }}>
            <AboveSheet onPress={close} />
          </View>
          {lists.map(({ name: option, model }) => (
            <Tappable
              key={model}
              aria-current={model === current}
              style={styles.option}
              onPress={() => {
                close();
                onChoose(model);
              }}
            >
              <Text style={[styles.name, model === current && styles.link]}>{option}</Text>
            </Tappable>
          ))}
          <AboveSheet onPress={close} />
        </SlideModal>
      )}
    </>
  );
});

const styles = createStyles({
  bar: {
    minHeight: 50,
    paddingHorizontal: 16,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
    backgroundColor: '#fff',
  },
  choice: { minHeight: 44, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { ...type.label, flexShrink: 1 },
  link: { ...type.label, flexShrink: 1, color: colors.link },
  arrow: { width: 14, height: 14 },
  turned: { transform: [{ rotate: '180deg' }] },
  scan: { width: 18, height: 18 },
  option: {
    minHeight: 50,
    paddingHorizontal: 16,
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
});
