import { observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import type { PointsMallProduct } from '#/api/records/pointsMall';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { type Chosen, canBeChosen, optionsOf, tapped, variantsOf } from './options';

interface Props {
  product: PointsMallProduct;
  chosen: Chosen;
  /** An option is still open, and the customer wants to go on. */
  isMissing: boolean;
  onChoose: (chosen: Chosen) => void;
  onGoOn: () => void;
  onClose: () => void;
}

/** The customer chooses how the gift is to be. */
export const OptionSheet = observer((props: Props) => {
  const { product, chosen, isMissing, onChoose, onGoOn, onClose } = props;
  const texts = useLang('mall');
  const variants = variantsOf(product);
  return (
    <Sheet title={texts.mall_detail_choose_type} onClose={onClose}>
      <ScrollView style={styles.body} contentContainerStyle={styles.options}>
        {optionsOf(product).map(({ name, value: values }, option) => (
          <View key={name} role="radiogroup" aria-label={name} style={styles.option}>
            <Text style={styles.name}>{name}</Text>
            <View style={styles.values}>
              {values.map(({ id, value }) => {
                const isOn = chosen[option] === id;
                const isOff = !isOn && !canBeChosen(variants, chosen, option, id);
                return (
                  <Tappable
                    key={id}
                    role="radio"
                    aria-checked={isOn}
                    disabled={isOff}
                    style={[styles.value, isOn && styles.on, isOff && styles.off]}
                    onPress={() => onChoose(tapped(chosen, option, id))}
                  >
                    <Text
                      style={[styles.valueText, isOn && styles.onText, isOff && styles.offText]}
                    >
                      {value}
                    </Text>
                  </Tappable>
                );
              })}
            </View>
          </View>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        {/* A toast would lie below the sheet on some phones. */}
        {isMissing && (
          <Text role="alert" style={styles.missing}>
            {texts.mall_detail_pleace_choose_complete_specs}
          </Text>
        )}
        <View style={styles.line}>
          <Text style={styles.price}>
            {LangStore.template(texts.mall_point, { count: product.score })}
          </Text>
          <Button text={texts.mall_detail_goto_exchange} style={styles.button} onPress={onGoOn} />
        </View>
      </View>
    </Sheet>
  );
});

const styles = createStyles({
  body: { flexGrow: 0, flexShrink: 1 },
  options: { paddingHorizontal: 16, paddingBottom: 20, gap: 18 },
  option: { gap: 8 },
  name: { ...type.text, color: colors.quiet },
  values: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  value: {
    minWidth: 64,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: colors.ground,
    borderRadius: 18,
    backgroundColor: colors.ground,
  },
  on: { borderColor: colors.gold, backgroundColor: colors.hint },
  off: { borderStyle: 'dashed', borderColor: colors.line, backgroundColor: '#FAFAFA' },
  valueText: type.label,
  onText: { color: colors.link, fontWeight: '600' },
  offText: { color: colors.off },
  foot: {
    gap: 6,
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: colors.line,
  },
  missing: { ...type.note, color: colors.red },
  line: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  price: { ...type.heading, flexShrink: 1, color: colors.link },
  button: { flex: 1 },
});
