import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { ShopRecord } from '#/api/records/shop';
import { colors } from '#/config/colors';
import { createStyles, labelWidth } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { busyColor, busyPercent, busyText } from '#/rules/shop/busyLevel';
import { distanceFromYou } from '#/rules/shop/distance';
import { isResting } from '#/rules/shop/resting';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { shopStateTags } from '#/rules/shop/shopStateTags';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { ShopLabels } from './ShopLabels';
import { StatusTag } from './StatusTag';
import { TeaProgress } from './TeaProgress';

const { Others, OutOfService, ComingSoon, SupportTakeaway, OnlyTakeaway } = ShopState;

interface Props {
  shop: ShopRecord;
  index: number;
  /** Index of the highlighted card. */
  selectIndex?: number;
  isStar?: boolean;
  /** Text of the badge in the corner. */
  starName?: string;
  showDistance?: boolean;
  /** 2 in lists where all shops deliver, to hide the tag that says so. */
  pageType?: number;
  onItemClick?: (shop: ShopRecord, index: number) => void;
  onCancelStar?: (shop: ShopRecord) => void;
}

/** A shop as all lists show it. */
export const ItemShop = observer((props: Props) => {
  const { shop, index, selectIndex = -1, isStar = false, starName, showDistance = true } = props;
  const { pageType, onItemClick, onCancelStar } = props;
  const { shoppingBagStore } = useStores();
  const texts = useLang('index');

  const state = getShopState(shop, shoppingBagStore.takeoutAddress ? 1 : 0);
  const saysNothing = pageType === 2 && [SupportTakeaway, OnlyTakeaway].includes(state);
  const tags = shopStateTags(saysNothing ? Others : state, texts);
  const tagText = state === ComingSoon && shop.closed_label;
  const percent = busyPercent(shop, state);

  const [today] = shop.business_time_list;
  const hours = `${today?.openAt || shop.open_at || ''}~${today?.closeAt || shop.close_at || ''}`;
  const resting = isResting(state);
  const ending = resting ? '.gray.png' : '.png';
  const looksOnly = state === ComingSoon || state === OutOfService;
  const isSelected = index === selectIndex;
  const distance = showDistance && shop.distance ? distanceFromYou(shop.distance) : '';

  return (
    <View style={[styles.card, isSelected && styles.selected]}>
      <Tappable
        aria-selected={isSelected}
        style={styles.content}
        onPress={() => onItemClick?.(shop, index)}
      >
        <View style={styles.about}>
          <Text numberOfLines={2} style={[styles.name, isStar && styles.besideStar]}>
            {shop.name}
          </Text>
          <View style={styles.status}>
            {tags[0]?.showProgress && (
              <TeaProgress
                progress={percent}
                color={busyColor(percent, state)}
                text={busyText(shop)}
              />
            )}
            {tags.map((tag) => (
              <StatusTag key={tag.text} {...tag} text={tagText || tag.text} />
            ))}
          </View>
          <View style={styles.line}>
            <Icon src={`/img/common/address_distance.icon${ending}`} style={styles.icon} />
            <Text numberOfLines={2} style={[styles.fact, resting && styles.dim]}>
              {shop.address}
            </Text>
          </View>
          <View style={styles.line}>
            <Icon src={`/img/common/store_busy_time_icon0${ending}`} style={styles.icon} />
            <Text style={[styles.fact, resting && styles.dim]}>{hours}</Text>
          </View>
          {!!shop.shop_labels?.length && <ShopLabels labels={shop.shop_labels} shopState={state} />}
        </View>
        <View style={[styles.action, labelWidth(84)]}>
          <Text style={styles.order}>
            {looksOnly ? texts.store_card_look : texts.store_card_order}
          </Text>
          {!!distance && <Text style={styles.distance}>{distance}</Text>}
        </View>
      </Tappable>

      {isStar && (
        <Tappable
          role="checkbox"
          aria-label={`${menuTexts.favouriteShop} ${shop.name}`}
          aria-checked
          hitSlop={{ top: 12, left: 12, bottom: 12, right: 6 }}
          style={styles.star}
          onPress={() => onCancelStar?.(shop)}
        >
          <Icon src="/img/index/yellow_star.png" style={styles.starIcon} />
        </Tappable>
      )}
      {!!starName && <Text style={styles.badge}>{starName}</Text>}
      {isSelected && (
        <View style={styles.corner}>
          <Icon src="/img/choose_store/checked.png" style={styles.check} />
        </View>
      )}
    </View>
  );
});

const styles = createStyles({
  card: {
    marginHorizontal: 16,
    marginBottom: 12,
    borderWidth: 1,
    borderColor: '#fff',
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  selected: { borderColor: colors.gold },
  content: { paddingVertical: 13, flexDirection: 'row', alignItems: 'center' },
  about: { flex: 1, paddingLeft: 13, paddingRight: 8, gap: 7 },
  name: type.item,
  besideStar: { paddingLeft: 21 },
  status: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 4 },
  icon: { width: 13, height: 13, marginTop: 2 },
  fact: { ...type.note, flexShrink: 1 },
  dim: { opacity: 0.4 },
  action: {
    minHeight: 72,
    paddingHorizontal: 6,
    borderLeftWidth: 1,
    borderLeftColor: colors.line,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
  },
  order: { ...type.item, textAlign: 'center', color: colors.link },
  distance: { ...type.note, textAlign: 'center' },
  star: { position: 'absolute', top: 14, left: 13 },
  starIcon: { width: 17, height: 17 },
  badge: {
    ...type.mark,
    position: 'absolute',
    top: 0,
    right: 0,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderBottomLeftRadius: 8,
    color: colors.link,
    backgroundColor: '#FBF3EA',
  },
  corner: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    borderLeftWidth: 24,
    borderLeftColor: 'transparent',
    borderBottomWidth: 24,
    borderBottomColor: colors.gold,
  },
  check: { position: 'absolute', top: 11, right: 1, width: 11, height: 11 },
});
