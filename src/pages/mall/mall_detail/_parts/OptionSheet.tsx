import { observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import type { PointsMallProduct } from '#/api/records/pointsMall';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Button } from '#/kit/Button';
import { Choice, Choices } from '#/kit/Choices';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { useLang } from '#/store/context';
import { type Chosen, canBeChosen, optionsOf, tapped, variantsOf } from './options';

interface Props {
  product: PointsMallProduct;
  chosen: Chosen;
  /** Shows that an option still has to be chosen. */
  isMissing: boolean;
  onChoose: (chosen: Chosen) => void;
  onGoOn: () => void;
  onClose: () => void;
}

/** The customer chooses the options of a gift, such as its colour. */
export const OptionSheet = observer((props: Props) => {
  const { product, chosen, isMissing, onChoose, onGoOn, onClose } = props;
  const texts = useLang('mall');
  const variants = variantsOf(product);
  return (
    <Sheet title={texts.mall_detail_choose_type} onClose={onClose}>
      <ScrollView style={styles.body} contentContainerStyle={styles.options}>
        {optionsOf(product).map(({ name, value: values }, option) => (
          <Choices key={name} title={name}>
            {values.map(({ id, value }) => {
              const isOn = chosen[option] === id;
              const isOff = !isOn && !canBeChosen(variants, chosen, option, id);
              return (
                <Choice
                  key={id}
                  name={value}
                  isOn={isOn}
                  isOff={isOff}
                  disabled={isOff}
                  onPress={() => onChoose(tapped(chosen, option, id))}
                />
              );
            })}
          </Choices>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        {isMissing && (
          <AlertText style={styles.missing}>
            {texts.mall_detail_pleace_choose_complete_specs}
          </AlertText>
        )}
        <View style={styles.line}>
          <Text style={styles.price}>{together(product.score, texts.mall_point)}</Text>
          <Button text={texts.mall_detail_goto_exchange} style={styles.button} onPress={onGoOn} />
        </View>
      </View>
    </Sheet>
  );
});

const styles = createStyles({
  body: { flexGrow: 0, flexShrink: 1 },
  options: { paddingHorizontal: 16, paddingBottom: 20, gap: 18 },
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
