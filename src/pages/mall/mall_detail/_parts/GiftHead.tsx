import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { PointsMallProduct } from '#/api/records/pointsMall';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { Block } from '#/kit/Block';
import { CardSwiper } from '#/kit/CardSwiper';
import { PictureStrip } from '#/kit/PictureStrip';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { StarBadge } from '#/pages/mall/_mall/StarBadge';
import { mallTypes } from '#/pages/mall/constants';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';
import { mallTexts } from '#/texts/mall';

interface Props {
  product: PointsMallProduct;
}

const Pictures = observer(({ product }: Props) => {
  const { mall_type, image_url, image_gallery, http_url, store = 0 } = product;
  const gallery = mall_type === mallTypes.Entity ? image_gallery : undefined;
  const names = gallery?.length ? gallery : [image_url];
  const hasMore = names.length > 1;
  return (
    <View style={styles.picture}>
      <CardSwiper
        autoplay={hasMore}
        circular={hasMore}
        dot={hasMore}
        interval={2000}
        itemScale={1}
        itemHeight={u(375)}
      >
        {names.map((name) => (
          <PlainImage key={name} uri={`${http_url}/${name}`} style={styles.picture} />
        ))}
      </CardSwiper>
      {!(store > 0) && <PictureStrip text={mallTexts.soldOut} style={styles.gone} />}
    </View>
  );
});

export const GiftHead = observer(({ product, isForStars }: Props & { isForStars: boolean }) => {
  const texts = useLang('mall');
  const { name, score, limitMsg } = product;
  return (
    <>
      <Pictures product={product} />
      <Block>
        <View style={styles.line}>
          <Text role="heading" style={styles.name}>
            {name}
          </Text>
          {isForStars && <StarBadge />}
        </View>
        <View style={styles.line}>
          <Text style={styles.price}>{together(score, texts.mall_point)}</Text>
          {!!limitMsg && <Text style={styles.limit}>{limitMsg}</Text>}
        </View>
      </Block>
    </>
  );
});

const styles = createStyles({
  picture: { width: 375, height: 375 },
  gone: { ...type.label, paddingVertical: 6, color: '#fff' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...type.title, flexShrink: 1 },
  price: { ...type.heading, color: colors.link },
  limit: {
    ...type.mark,
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: colors.red,
    borderRadius: 4,
    color: colors.red,
  },
});
