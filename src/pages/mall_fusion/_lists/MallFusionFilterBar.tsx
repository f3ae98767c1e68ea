import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { goodsTexts } from '#/texts/goods';
import { type GoodsChoice, SearchType } from './GoodsChoice';

const { integrated, salesVolume, priceUp, priceDown } = SearchType;

const arrows: Partial<Record<SearchType, string>> = {
  [priceUp]: 'press_up',
  [priceDown]: 'press_down',
};

export const MallFusionFilterBar = observer(({ goods }: { goods: GoodsChoice }) => {
  const { order, isGrid } = goods;
  const directions: Partial<Record<SearchType, string>> = {
    [priceUp]: goodsTexts.priceUp,
    [priceDown]: goodsTexts.priceDown,
  };
  const arrow = arrows[order];
  const choices = [
    { text: goodsTexts.sortDefault, isChosen: order === integrated, next: integrated },
    { text: goodsTexts.sortSales, isChosen: order === salesVolume, next: salesVolume },
    {
      text: goodsTexts.sortPrice,
      label: directions[order],
      isChosen: !!arrow,
      next: order === priceUp ? priceDown : priceUp,
      icon: <Icon src={`/img/mall/store_brh_sort_${arrow ?? 'normal'}.png`} style={styles.arrow} />,
    },
  ];
  return (
    <View style={styles.bar}>
      <View role="radiogroup" style={styles.choices}>
        {choices.map(({ text, label = text, isChosen, next, icon }) => (
          <Tappable
            key={text}
            role="radio"
            aria-checked={isChosen}
            aria-label={label}
            hitSlop={8}
            style={styles.choice}
            onPress={() => void goods.choose({ order: next })}
          >
            <Text numberOfLines={1} style={[styles.text, isChosen && styles.chosen]}>
              {text}
            </Text>
            {icon}
          </Tappable>
        ))}
      </View>
      <Tappable
        aria-label={isGrid ? goodsTexts.showList : goodsTexts.showGrid}
        hitSlop={12}
        onPress={() => goods.show(!isGrid)}
      >
        <Icon
          src={`/img/mall/store_brh_${isGrid ? 'tied' : 'list'}_normal.png`}
          style={styles.display}
        />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  bar: {
    height: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    backgroundColor: '#fff',
  },
  choices: { flexShrink: 1, flexDirection: 'row', gap: 28 },
  choice: { flexShrink: 1, height: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { ...type.text, flexShrink: 1 },
  chosen: { ...type.label, fontWeight: '600' },
  arrow: { width: 8, height: 12 },
  display: { width: 20, height: 20 },
});
