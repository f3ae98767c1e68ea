import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { ScrollView, Text, useWindowDimensions, View } from 'react-native';
import { askModal } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import type { MallBagGroup } from '#/rules/bag/mallGroups';
import { judgeMallFusionActivityTip } from '#/rules/bag/mallLadder';
import { unitsOf } from '#/rules/bag/prices';
import type { BagSelection } from '#/rules/bag/records';
import { findOffers, refreshMallGoods } from '#/store/bag/mallGoods';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { useLang, useStores } from '#/store/context';
import { bagTexts } from '#/texts/bag';
import { menuTexts } from '#/texts/menu';
import { BagLayer } from './BagLayer';
import { OrderActivityBar } from './OrderActivityBar';
import type { BarProps } from './ShoppingBagBar';
import { ShoppingBagBoxFeeItem } from './ShoppingBagBoxFeeItem';
import { ShoppingBagMallItem } from './ShoppingBagMallItem';
import { ShoppingBagTeaItem } from './ShoppingBagTeaItem';
import { Tick } from './Tick';

interface Props {
  isParty?: boolean;
}

/** The open bag, above the bag bar. */
export const ShoppingBagDetail = observer(({ isParty = false, needCode }: BarProps) => {
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  if (!bag.isShowDetail) return null;
  if (bag.totalCount + (isParty ? 0 : bags.mallBagTotalCount) <= 0) return null;
  const close = () => bags.toggleDetail(isParty);
  return (
    <BagLayer name={menuTexts.shoppingBag} isParty={isParty} needCode={needCode} onClose={close}>
      <ShoppingBagDetailList isParty={isParty} />
    </BagLayer>
  );
});

/** The open bag on the department store's pages. */
export const MallShoppingBagPopup = observer(({ onClose }: { onClose: () => void }) => {
  const stores = useStores();
  // The menu checks the drinks of the bag, but the customer may not have opened it yet.
  useEffect(() => {
    const bag = stores.shoppingBagStore.bagOf();
    bag.renew();
    if (bag.list.length && !bag.isChecked) void holdAgainstMenu(stores);
  }, [stores]);
  return (
    <BagLayer
      name={menuTexts.shoppingBag}
      onClose={onClose}
      onBagClickAction={onClose}
      onSettleAction={onClose}
    >
      <ShoppingBagDetailList />
    </BagLayer>
  );
});

/** Fresh drinks in one order that need a warning, if the shop sets no limit. */
const usualLimit = 10;

/** The items in the bag, and the choice of those to order. */
export const ShoppingBagDetailList = observer(({ isParty = false }: Props) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const isAsking = useRef(false);
  const { height: windowHeight } = useWindowDimensions();
  // Goods may have been in the bag for days: their prices and stock may have changed.
  useEffect(() => {
    if (isParty) return;
    void refreshMallGoods(bags);
    void findOffers(bags, bags.mallFusionBagList);
  }, [bags, isParty]);
  const { mallFusionBagList: mall, isShowBoxFeeItem, isSelectPackingFee } = bags;

  const isUnpacked = !isParty && isShowBoxFeeItem && !isSelectPackingFee;
  const isIn = (selection: ReadonlySet<string>) => (item: { uniqueId: string }) =>
    selection.has(item.uniqueId);
  const hasAllTea = bag.list.every(isIn(bag.selectedKeys)) && !isUnpacked;
  const hasAllMall = isParty || mall.every(isIn(bag.selectedKeys));

  const selectionOf = (type: BagSelection['type'], items: readonly { uniqueId: string }[]) =>
    items.map(({ uniqueId }): BagSelection => ({ type, uniqueId }));
  const tea = () => selectionOf('zolvea', bag.list);
  const goods = () => (isParty ? [] : selectionOf('mallFusion', mall));
  const others = (type: BagSelection['type']) => bag.selection.filter((item) => item.type !== type);
  /** Keeps the selected goods of the department store while the current shop doesn't offer them. */
  const unseen = () => (isParty || bags.sellsMallGoods ? [] : others('zolvea'));
  const select = (selection: BagSelection[], packing?: boolean) => {
    bags.setShoppingBagSelectedItemUniqueIds(selection, { isParty });
    if (packing !== undefined && !isParty && isShowBoxFeeItem) bags.setIsSelectPackingFee(packing);
  };
  const refreshOffers = () => void bags.getRedemptionsActivity({ isParty });

  const onClickAllOrder = () => {
    const isAll = hasAllTea && hasAllMall;
    select([...unseen(), ...(isAll ? [] : [...tea(), ...goods()])], !isAll);
    refreshOffers();
  };
  const onClickTeaOrder = () => {
    select(hasAllTea ? others('zolvea') : [...others('zolvea'), ...tea()], !hasAllTea);
    refreshOffers();
  };
  const onClickMallFusionOrder = () =>
    select(hasAllMall ? others('mallFusion') : [...others('mallFusion'), ...goods()]);

  const ask = async (content: string, goOn: () => void) => {
    if (isAsking.current) return;
    isAsking.current = true;
    const isSure = await askModal({ content });
    isAsking.current = false;
    if (isSure) goOn();
  };

  const limit = bags.shop.limit_cup ?? usualLimit;
  return (
    <View style={styles.sheet}>
      <View style={styles.head}>
        <Tick
          checked={hasAllTea && hasAllMall}
          name={texts.index_bag_all_select}
          onPress={onClickAllOrder}
        >
          <Text style={styles.headText}>{texts.index_bag_all_select}</Text>
        </Tick>
        <Tappable
          hitSlop={8}
          style={styles.clear}
          onPress={() =>
            void ask(`${texts.index_clear_shopping_cart}?`, () => bags.clearShoppingBag(isParty))
          }
        >
          <Icon src="/img/common/menu_icon_empty.png" style={styles.clearIcon} />
          <Text style={styles.quiet}>{texts.index_clear_shopping_cart}</Text>
        </Tappable>
      </View>
      {bag.noPreMadeTotalCount > limit ? (
        <AlertText style={styles.warning}>
          {LangStore.template(texts.index_over_cups_pro, { limit_cup: limit })}
        </AlertText>
      ) : null}
      <ScrollView style={[styles.body, { maxHeight: windowHeight / 2 }]}>
        {!isParty && bag.list.length ? (
          <SectionHead
            checked={hasAllTea}
            name={texts.index_shop_order}
            kind={texts.index_shop_self_takeaway}
            onPress={onClickTeaOrder}
          />
        ) : null}
        {bag.list.map((item) => (
          <ShoppingBagTeaItem key={item.uniqueId} item={item} isParty={isParty} />
        ))}
        {!isParty && isShowBoxFeeItem ? <ShoppingBagBoxFeeItem /> : null}
        {!isParty && !bags.sellsMallGoods && bags.keptMallGoods.length ? (
          <Text style={styles.kept}>
            {LangStore.template(bagTexts.mallBagKept, { name: bags.shop.name })}
          </Text>
        ) : null}
        {!isParty && mall.length ? (
          <SectionHead
            checked={hasAllMall}
            name={texts.index_mall_order}
            kind={texts.index_direct_mail}
            isMallType
            onPress={onClickMallFusionOrder}
          />
        ) : null}
        {isParty
          ? null
          : bags.mallFusionDisplayBagList.map((group) => (
              <MallGroup key={group.mallActivityId} group={group} />
            ))}
        {isParty ? null : <FailedGoods ask={ask} />}
        <View style={styles.end} />
      </ScrollView>
      <OrderActivityBar isParty={isParty} isInBag />
    </View>
  );
});

interface HeadProps {
  checked: boolean;
  name?: string;
  /** How the goods reach the customer. */
  kind?: string;
  isMallType?: boolean;
  onPress: () => void;
}

const SectionHead = ({ checked, name, kind, isMallType = false, onPress }: HeadProps) => (
  <View style={styles.section}>
    <Tick checked={checked} name={name} onPress={onPress}>
      <Text style={styles.sectionName}>{name}</Text>
    </Tick>
    <ShoppingBagOrderType content={kind} isMallType={isMallType} />
  </View>
);

export const ShoppingBagOrderType = ({
  content = '',
  isMallType = false,
}: {
  content?: string;
  isMallType?: boolean;
}) => <Text style={[styles.kind, isMallType && styles.mallKind]}>{content}</Text>;

const MallGroup = observer(({ group }: { group: MallBagGroup }) => {
  const { shoppingBagStore } = useStores();
  const texts = useLang('index');
  const { mallActivityId, activities, items } = group;
  const selected = unitsOf(items.filter(({ isSelect }) => isSelect));
  const { tip, showAddMore } = judgeMallFusionActivityTip(texts, activities, selected);
  const addMore = () => {
    // The store's own tab may be in view already.
    shoppingBagStore.openMallBag(false);
    void Navigator.tab(routes.mallFusion);
  };
  return (
    <>
      {mallActivityId ? (
        <View style={styles.ladder}>
          <Text style={styles.kind}>{texts.index_mall_fusion_activity_label}</Text>
          <Text style={styles.ladderText}>{tip}</Text>
          {showAddMore ? (
            <Tappable role="link" hitSlop={8} onPress={addMore}>
              <Text style={styles.more}>{menuTexts.mallBagAddMore}</Text>
            </Tappable>
          ) : null}
        </View>
      ) : null}
      {items.map((item, index) => (
        <ShoppingBagMallItem
          key={item.uniqueId}
          item={item}
          isActivityItem={!!mallActivityId}
          isActivityItemLast={index === items.length - 1}
        />
      ))}
    </>
  );
});

const FailedGoods = observer(
  ({ ask }: { ask: (content: string, onConfirm: () => void) => void }) => {
    const { shoppingBagStore: bags } = useStores();
    const { departmentfailBagList: failed } = bags;
    if (!failed.length || !bags.sellsMallGoods) return null;
    const clear = () => ask(menuTexts.mallBagClearInvalid, () => bags.clearFailShoppingBag());
    return (
      <>
        <View style={[styles.section, styles.gap]}>
          <Text style={styles.sectionName}>{menuTexts.mallBagInvalid}</Text>
          <Tappable hitSlop={8} onPress={clear}>
            <Text style={styles.quiet}>{menuTexts.mallBagClear}</Text>
          </Tappable>
        </View>
        {failed.map((item) => (
          <ShoppingBagMallItem key={item.uniqueId} item={item} styleType="invalid" />
        ))}
      </>
    );
  },
);

const styles = createStyles({
  sheet: {
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  head: {
    minHeight: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    alignContent: 'center',
    backgroundColor: colors.ground,
  },
  headText: type.label,
  clear: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  clearIcon: { width: 16, height: 16 },
  quiet: type.note,
  warning: {
    ...type.note,
    paddingHorizontal: 16,
    paddingVertical: 7,
    color: '#dd4b39',
    backgroundColor: '#FDEEEC',
  },
  body: { flexGrow: 0 },
  section: {
    minHeight: 40,
    paddingHorizontal: 16,
    paddingTop: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    alignContent: 'center',
  },
  gap: { marginTop: 8, borderTopWidth: 8, borderTopColor: colors.ground },
  sectionName: type.label,
  kind: {
    paddingHorizontal: 5,
    paddingVertical: 2,
    borderRadius: 3,
    borderWidth: 0.5,
    borderColor: colors.gold,
    fontSize: 11,
    color: colors.link,
  },
  mallKind: { borderColor: '#5aa541', color: '#3f7a2a' },
  kept: { ...type.note, marginHorizontal: 16, marginTop: 8 },
  ladder: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
    paddingTop: 8,
  },
  ladderText: { ...type.note, flex: 1, color: colors.text },
  more: { ...type.note, color: colors.link },
  end: { height: 12.5 },
});
