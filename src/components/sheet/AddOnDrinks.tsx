import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { optionsText, together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { addOnsOf } from '#/rules/bag/keys';
import type { IShoppingBagItem } from '#/rules/bag/records';
import { useLang } from '#/store/context';
import { OptionsText } from '../OptionsText';

/** Add-ons that fit into one drink. */
export const materialMax = 3;

export interface ChosenDrink {
  uniqueId: string;
  /** Number of the cup within its bag entry, from 1. */
  unit: number;
}

interface Props {
  drinks: IShoppingBagItem[];
  /** Keys of the drinks that take this add-on. */
  fitting: ReadonlySet<string>;
  /** The add-on is sold by itself, so no drink can be chosen. */
  isAlone: boolean;
  chosen: ChosenDrink | null;
  onPress: (drink: ChosenDrink) => void;
}

/** The cups in the bag, one by one, because an add-on goes into a single cup. */
export const AddOnDrinks = observer(({ drinks, fitting, isAlone, chosen, onPress }: Props) => {
  const texts = useLang('index');
  return (
    <View role="radiogroup" aria-label={texts.index_materials_select} style={styles.list}>
      <Text style={styles.title}>{texts.index_materials_select}</Text>
      {drinks.flatMap(({ uniqueId, name, attrs, quantity }) => {
        const isFull = addOnsOf(uniqueId).length >= materialMax;
        const fits = fitting.has(uniqueId);
        return Array.from({ length: quantity }, (_, index) => {
          const unit = index + 1;
          const isChosen = chosen?.uniqueId === uniqueId && chosen.unit === unit;
          return (
            <Tappable
              key={`${uniqueId}${unit}`}
              role="radio"
              aria-checked={isChosen}
              style={[
                styles.drink,
                isChosen && styles.chosen,
                (isAlone || isFull || !fits) && styles.grey,
              ]}
              onPress={() => onPress({ uniqueId, unit })}
            >
              <Text style={[styles.name, isChosen && styles.chosenText]}>
                {isFull && fits ? together(name, texts.index_materials_max) : name}
              </Text>
              {attrs ? (
                <OptionsText
                  text={optionsText(attrs)}
                  lines={2}
                  style={[styles.attrs, isChosen && styles.chosenText]}
                />
              ) : null}
            </Tappable>
          );
        });
      })}
    </View>
  );
});

const styles = createStyles({
  list: { marginTop: 18, gap: 8 },
  title: { ...type.text, color: colors.quiet },
  drink: { borderRadius: 8, borderWidth: 1, borderColor: colors.line, padding: 10, gap: 3 },
  chosen: { borderColor: colors.gold, backgroundColor: 'rgba(219, 168, 113, 0.1)' },
  grey: { opacity: 0.45 },
  name: type.label,
  attrs: type.note,
  chosenText: { color: colors.link },
});
