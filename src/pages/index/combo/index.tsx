import { action, computed, observable, observableRef } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { Navigator } from '#/adapter/navigate';
import { openMenu } from '#/adapter/openLink';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ComboDetailReply } from '#/api/records/menu';
import type { ProductDetailRecord } from '#/api/records/product';
import { getClosetStore, getComboMealDetail } from '#/api/shop';
import { SelectSpecificationView } from '#/components/sheet/SelectSpecificationView';
import { SheetLayer } from '#/components/sheet/SheetLayer';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { FailedPage } from '#/kit/FailedPage';
import { reasonOf } from '#/kit/reason';
import { Page } from '#/pages/Page';
import { setAt } from '#/rules/bag/entry';
import { isCombo } from '#/rules/bag/records';
import { reducedUnits } from '#/rules/bag/shares';
import {
  type ComboChoice,
  comboEntry,
  detailOf,
  firstChoices,
  hasOptions,
  isLeftOut,
  type OrderWay,
  partitionNo,
} from '#/rules/menu/comboChoice';
import { comboOffer } from '#/rules/menu/comboOffer';
import {
  type AccessoryGroup,
  type AccessoryValue,
  accessoryItemActionReGenerateProductDetailData,
  type ProductDetailData,
} from '#/rules/menu/productDetail';
import { askForPickup } from '../_menu/askForPickup';
import { MenuLoadingView } from '../_menu/StateViews';
import { ComboFooter } from './_index/ComboFooter';
import { ComboHeader } from './_index/ComboHeader';
import { ComboPartitionView } from './_index/ComboPartitionView';

/** Open sheet with the options of a product. */
interface Sheet {
  /** Number of the partition that the product belongs to. */
  no: string;
  /** Restored when the sheet is closed without a confirmation. */
  before: ProductDetailData;
  imgIndex: number | null;
}

const backToMenuAfter = 1000;

/** Page to put together a combo meal from one product of each partition. */
export default class ComboPage extends Page<RouteParams['/pages/index/combo/index']> {
  static override settings = { disableScroll: true };

  @observable accessor loading = true;
  /** The request failed, or returned no combo meal. */
  @observable accessor hasFailed = false;
  /** The server's explanation. */
  @observable accessor reason: string | undefined;
  @observableRef accessor combo: ComboDetailReply | null = null;
  @observableRef accessor choice: ComboChoice = {};
  @observableRef accessor sheet: Sheet | null = null;
  /** True once the page is closed or the choice is confirmed. */
  private isOver = false;

  override componentDidMount() {
    this.setTitle(() => {
      const texts = this.texts('index');
      if (this.combo?.discount === 1) return texts.combo_meal_nav_title_no_discounts;
      return this.params.nav_title === '1'
        ? texts.combo_meal_appointable_nav_title
        : texts.combo_meal_nav_title;
    });
    void this.load();
  }

  override componentDidShow() {
    // After a reload, the page of the group order first has to fill the bag again.
    if (this.isParty && !this.shoppingBagStore.choosingFor) openMenu();
  }

  override componentWillUnmount() {
    this.isOver = true;
    GetRoutePassParamSingleton().setMatchedComboMeal(null);
  }

  private get isParty() {
    return this.params.isParty === '1';
  }

  private get bag() {
    return this.shoppingBagStore.bagOf(this.isParty);
  }

  /** Entry in the bag that is being changed. */
  private get replaced() {
    return this.bag.list.filter(isCombo).find(({ uniqueId }) => uniqueId === this.params.uniqueId);
  }

  /** Whether the customer has changed shops; meals and prices differ there. */
  private get isElsewhere() {
    const { id } = this.shoppingBagStore.shop;
    return !!id && id !== Number(this.params.shop_id);
  }

  private get way(): OrderWay {
    const { isAppointmentStatus, takeoutAddress } = this.shoppingBagStore;
    return { isAppointment: isAppointmentStatus, isTakeaway: !!takeoutAddress };
  }

  /** The combo meal as it would go into the bag. */
  @computed get entry() {
    const { combo, choice, bag, replaced } = this;
    if (!combo) return undefined;
    const { currency } = this.shoppingBagStore.shop;
    const entry = comboEntry(combo, choice, { id: Number(this.params.shop_id), currency });
    const others = bag.list.filter((item) => item !== replaced);
    return setAt(entry, reducedUnits(others, entry) < entry.userLeftCount);
  }

  @action private load = async () => {
    const { shop_id, combo_meal_no: comboMealNo, activity_no: activityNo } = this.params;
    if (!shop_id || !comboMealNo || !activityNo) return this.leave();
    this.loading = true;
    const isLatest = this.awaits('combo');
    let reason: string | undefined;
    try {
      const [answer] = await Promise.all([
        getComboMealDetail({ shopId: Number(shop_id), comboMealNo, activityNo }),
        // After a reload in the browser, the bag has to be restored as well.
        this.shoppingBagStore.restored,
        this.enterShop(),
      ]);
      const { status, code, data } = answer;
      reason = reasonOf(answer);
      // After a retry, the first response with a combo meal is used.
      if (this.isOver || this.combo) return;
      if (this.isElsewhere) return this.leave();
      // Without the shop its currency is unknown.
      if (status === 200 && code === 0) this.shoppingBagStore.shop.id && this.take(data);
      else if (status === 200 && isLatest()) return this.leave();
    } catch (error) {
      void ErrorMonitor.pointScriptError({ error, page: routes.combo.slice(1) });
    }
    if (this.combo || isLatest()) this.endLoading(reason);
  };

  @action private endLoading(reason?: string) {
    this.loading = false;
    this.reason = reason;
    this.hasFailed = !this.combo;
  }

  /** Customers who follow a link may have no shop yet. */
  private async enterShop() {
    const { shoppingBagStore: bags, isParty } = this;
    if (bags.shop.id) return;
    const shopId = Number(this.params.shop_id);
    const { code, data: shop } = await getClosetStore({ location: '', shopId });
    const isAwaited = !this.isOver && !bags.shop.id;
    if (code === 0 && shop?.id === shopId && isAwaited) await bags.setShop(shop, { isParty });
  }

  @action private take(combo: ComboDetailReply | undefined) {
    if (!combo?.partitions?.length) return;
    const parts = this.replaced?.items;
    const matched = GetRoutePassParamSingleton().matchedComboMeal;
    this.choice = firstChoices(
      combo.partitions,
      this.way,
      (no) => parts?.find((part) => part.comboMealPartitionNo === no) ?? matched?.[no],
    );
    this.combo = combo;
  }

  @action private leave() {
    this.loading = false;
    void UiFeedback.showToast({ title: this.texts('index').combo_meal_invalid ?? '' });
    this.after(backToMenuAfter, openMenu);
  }

  private askForPickup(product: string) {
    const { shoppingBagStore: bags, isParty } = this;
    askForPickup({ bags, texts: this.texts('index'), isParty, product });
  }

  @action private selectProduct(no: string, product: ProductDetailRecord) {
    if (isLeftOut(product, this.way)) return this.askForPickup(product.name);
    if (this.choice[no]?.productId !== product.id) {
      this.choice = { ...this.choice, [no]: detailOf(product, this.way) };
    }
    if (hasOptions(product)) this.openSheet(no);
  }

  @action private openSheet(no: string) {
    const before = this.choice[no];
    if (before) this.sheet = { no, before, imgIndex: null };
  }

  @action private tapValue(sheet: Sheet, group: AccessoryGroup, value: AccessoryValue) {
    const detail = this.choice[sheet.no];
    if (!detail) return;
    const { isTakeaway } = this.way;
    const next = accessoryItemActionReGenerateProductDetailData(group, value, detail, isTakeaway);
    if (next && typeof next === 'object') {
      this.choice = { ...this.choice, [sheet.no]: next };
      this.sheet = { ...sheet, imgIndex: next.imgIndex };
    } else this.sheet = { ...sheet, imgIndex: next };
  }

  /** Called when the pictures are turned; the sheet then no longer sets the one in view. */
  @action private letPicturesTurn() {
    if (this.sheet && this.sheet.imgIndex !== null) this.sheet = { ...this.sheet, imgIndex: null };
  }

  @action private closeSheet({ no, before }: Sheet) {
    this.choice = { ...this.choice, [no]: before };
    this.sheet = null;
  }

  @action private confirmSheet() {
    this.sheet = null;
  }

  @action private confirm() {
    const { entry, replaced, isParty, shoppingBagStore: bags } = this;
    // A second tap may arrive before the page has closed.
    if (!entry || this.isOver) return;
    if (this.isElsewhere) return this.leave();
    const leftOut = this.way.isTakeaway && entry.items.find((item) => !item.supportTakeaway);
    if (leftOut) return this.askForPickup(leftOut.name);
    this.isOver = true;
    if (replaced) bags.modifyComboMealItem(replaced.uniqueId, entry, { isParty });
    else {
      this.bag.select(entry.uniqueId);
      bags.changeComboMealItem(entry.uniqueId, 1, entry, { isParty });
    }
    Navigator.back();
  }

  private renderSheet(sheet: Sheet) {
    const detail = this.choice[sheet.no];
    if (!detail) return null;
    const close = () => this.closeSheet(sheet);
    return (
      <SheetLayer name={detail.name} onClose={close}>
        <SelectSpecificationView
          dataLoaded
          showType={2}
          isParty={this.isParty}
          productDetail={detail}
          imgIndex={sheet.imgIndex}
          onAccessoryItemAction={(group, value) => this.tapValue(sheet, group, value)}
          onCloseSelectSpecAction={close}
          onChangeSwiperCurrent={() => this.letPicturesTurn()}
          onComboConfirmSelect={() => this.confirmSheet()}
        />
      </SheetLayer>
    );
  }

  private renderCombo(combo: ComboDetailReply) {
    const { choice, entry, shoppingBagStore: bags } = this;
    const chosen = Object.values(choice);
    const isPreMade = chosen.every((detail) => detail.isPreMade === 1);
    const sold = chosen.length ? combo : { ...combo, is_enable: 0 as const };
    return (
      <>
        <ScrollView style={styles.list}>
          <ComboHeader combo={combo} choice={choice} />
          {combo.partitions.map((partition) => {
            const no = partitionNo(partition);
            return (
              <ComboPartitionView
                key={no}
                partition={partition}
                chosen={choice[no]}
                onSelectProduct={(product) => this.selectProduct(no, product)}
                onChangeSpecification={() => this.openSheet(no)}
              />
            );
          })}
        </ScrollView>
        {entry ? (
          <ComboFooter
            combo={combo}
            names={chosen.map(({ name }) => name).join('+')}
            entry={entry}
            offer={comboOffer(sold, bags, isPreMade)}
            isReplacing={!!this.params.uniqueId}
            onConfirm={() => this.confirm()}
          />
        ) : null}
      </>
    );
  }

  render() {
    const { combo, loading, hasFailed, sheet } = this;
    return (
      <View style={styles.page}>
        {combo ? this.renderCombo(combo) : null}
        {hasFailed ? <FailedPage reason={this.reason} retry={this.load} /> : null}
        {sheet ? this.renderSheet(sheet) : null}
        <MenuLoadingView loading={loading} retry={this.load} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.ground },
  list: { flex: 1 },
});
