import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import type { PointsMallGiftEntry } from '#/api/records/pointsMall';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { PictureStrip } from '#/kit/PictureStrip';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { mallTexts } from '#/texts/mall';
import { type AreaType, AreaTypes, areaName, typeReqKey } from '../constants';
import { StarBadge } from './StarBadge';

interface Props {
  gift: PointsMallGiftEntry;
  area: AreaType;
  /** The customer's points; undefined if unknown. */
  points?: number;
}

/** A gift in the list. Gifts that are too expensive or out of stock can still be opened. */
export const GiftCard = observer(({ gift, area, points = Number.POSITIVE_INFINITY }: Props) => {
  const texts = useLang('mall');
  const { id, name, score, store = 1, http_url, image_url } = gift;
  const isGone = store <= 0;
  const missing = score - points;
  const open = () => {
    const data = { giftName_var: name, exchange_var: areaName(area, texts) };
    track(IEventName.GIFT_DETAIL_VIEW, '查看礼品', data);
    Navigator.to(url(routes.mallDetail, { id, type: typeReqKey[area] }));
  };
  return (
    <Tappable role="link" style={styles.card} onPress={open}>
      <View style={styles.box}>
        <PlainImage
          uri={`${http_url}${image_url}`}
          style={[styles.picture, isGone && styles.gone]}
        />
        {area === AreaTypes.STAR && <StarBadge style={styles.badge} />}
        {isGone && <PictureStrip text={mallTexts.soldOut} />}
      </View>
      <View style={styles.words}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <View>
          <Text style={[styles.price, (isGone || missing > 0) && styles.far]}>
            {together(score, texts.mall_point)}
          </Text>
          {!isGone && missing > 0 && (
            <Text style={styles.missing}>
              {LangStore.template(mallTexts.pointsMissing, { count: missing })}
            </Text>
          )}
        </View>
      </View>
    </Tappable>
  );
});

const side = 166;

const styles = createStyles({
  // Two cards fit in a row, with 16 units at the edges and 11 between them.
  card: {
    width: side,
    marginLeft: 11,
    marginBottom: 11,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  box: { width: side, height: side },
  picture: { width: '100%', height: '100%' },
  gone: { opacity: 0.5 },
  badge: { position: 'absolute', top: 8, left: 8 },
  words: { padding: 10, gap: 4 },
  name: type.label,
  price: { ...type.item, color: colors.link },
  far: { color: colors.quiet },
  missing: type.note,
});
