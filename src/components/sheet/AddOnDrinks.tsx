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

/** The most add-ons that one drink takes. */
export const materialMax = 3;

export interface ChosenDrink {
  uniqueId: string;
  /** Which of its units, from 1. */
  unit: number;
}

interface Props {
  drinks: IShoppingBagItem[];
  /** Keys of the drinks that this add-on goes into. */
  fitting: ReadonlySet<string>;
  /** It goes into the bag by itself: no drink is to be chosen. */
  isAlone: boolean;
  chosen: ChosenDrink | null;
  onPress: (drink: ChosenDrink) => void;
}

/** The cups in the bag, one by one: an add-on goes into a single one. */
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
                <Text numberOfLines={2} style={[styles.attrs, isChosen && styles.chosenText]}>
                  {optionsText(attrs)}
                </Text>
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
