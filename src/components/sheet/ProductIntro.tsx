import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { wholeWords } from '#/lang/wholeWords';
import type { ProductDetailData } from '#/rules/menu/productDetail';
import { useLang } from '#/store/context';

interface Props {
  detail: ProductDetailData;
}

/** Name, labels and description of a product. */
export const ProductIntro = observer(({ detail }: Props) => {
  const texts = useLang('index');
  return (
    <>
      <View style={styles.nameLine}>
        <Text role="heading" style={styles.name}>
          {detail.name}
        </Text>
        {detail.nameImage ? <Icon src={detail.nameImage} style={styles.nameImage} /> : null}
        {detail.showTrademark ? (
          <Icon src="/img/common/brand-icon.png" style={styles.brand} />
        ) : null}
      </View>
      <Labels detail={detail} noDelivery={texts.index_no_support_delivery} />
      {detail.description ? (
        <>
          <Text style={styles.caption}>{texts.index_tea_description}</Text>
          <Text style={styles.description}>{wholeWords(detail.description)}</Text>
        </>
      ) : null}
    </>
  );
});

function Labels({ detail, noDelivery = '' }: Props & { noDelivery?: string }) {
  const labels = [
    ...detail.labels,
    ...(detail.supportTakeaway ? [] : [{ id: 10086, name: noDelivery, label_color: colors.gold }]),
  ];
  if (!labels.length) return null;
  return (
    <View style={styles.labels}>
      {labels.map(({ id, name, label_color: color = colors.gold }) => (
        <Text key={id} style={[styles.label, { backgroundColor: `${color}2E` }]}>
          {name}
        </Text>
      ))}
    </View>
  );
}

const styles = createStyles({
  nameLine: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 4 },
  name: type.heading,
  nameImage: { width: 36, height: 16 },
  brand: { width: 14, height: 14 },
  labels: { marginTop: 8, flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  label: {
    ...type.mark,
    paddingHorizontal: 5,
    paddingVertical: 2,
    borderRadius: 3,
    overflow: 'hidden',
    color: colors.text,
  },
  caption: { ...type.text, marginTop: 14, color: colors.quiet },
  description: { ...type.text, marginTop: 4 },
});
