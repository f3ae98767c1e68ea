import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { type ModeType, modeType } from '#/rules/checkout/records';
import { useLang, useStores } from '#/store/context';

interface Props {
  currentDispatch: ModeType;
  /** A group order can't change between pickup and delivery. */
  isParty?: boolean;
  onChangeSelectMode: (mode: ModeType) => void;
}

const isDelivery = (mode: ModeType) => mode === modeType.TAKEOUT;

/** In Japan the tax depends on drinking in the shop, taking away, or delivery. */
export const DispatchType = observer((props: Props) => {
  const { currentDispatch, isParty, onChangeSelectMode } = props;
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;
  const delivers = shop.support_takeaway && !shop.only_takeaway && !!Number(shop.takeaway_status);
  const ways = [
    { mode: modeType.CANTEEN, name: texts.sett_canteen, icon: 'canteen' },
    { mode: modeType.SELFOUT, name: texts.sett_selfout, icon: 'outbag' },
    ...(delivers
      ? [{ mode: modeType.TAKEOUT, name: texts.sett_takeaway, icon: 'take_out' } as const]
      : []),
  ].filter(({ mode }) => !isParty || isDelivery(mode) === isDelivery(currentDispatch));
  const explain = () =>
    void UiFeedback.showModal({
      title: texts.sett_tax_title,
      content: texts.sett_tax_content,
      showCancel: false,
      confirmText: texts.common_i_know,
    });
  return (
    <View style={styles.box}>
      <Tappable hitSlop={14} style={styles.tip} onPress={explain}>
        <Text style={styles.tipText}>{texts.sett_tax_tip}</Text>
        <Icon src="/img/common/about-icon.png" style={styles.info} />
      </Tappable>
      <View role="radiogroup" style={styles.ways}>
        {ways.map(({ mode, name, icon }) => {
          const isActive = mode === currentDispatch;
          return (
            <Tappable
              key={mode}
              role="radio"
              aria-checked={isActive}
              style={[styles.way, isActive && styles.active]}
              onPress={() => onChangeSelectMode(mode)}
            >
              <Icon
                src={`/img/index/${icon}_${isActive ? 'act' : 'normal'}.png`}
                style={styles.icon}
              />
              <Text style={[styles.name, isActive && styles.activeName]}>{name}</Text>
              {isActive && <Icon src="/img/index/store_current.png" style={styles.corner} />}
            </Tappable>
          );
        })}
      </View>
    </View>
  );
});

const styles = createStyles({
  box: { paddingVertical: 10, gap: 10 },
  tip: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
  tipText: { ...type.note, flexShrink: 1 },
  info: { width: 14, height: 14 },
  ways: { flexDirection: 'row', gap: 10 },
  way: {
    flex: 1,
    minHeight: 62,
    paddingVertical: 8,
    gap: 4,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: colors.line,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  active: { borderColor: colors.gold, backgroundColor: colors.hint },
  icon: { width: 24, height: 24 },
  name: { ...type.note, textAlign: 'center' },
  activeName: { fontWeight: '600', color: colors.link },
  corner: { position: 'absolute', right: 0, bottom: 0, width: 16, height: 16 },
});
