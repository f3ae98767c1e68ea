import { action, observable } from 'mobx';
import { createRef } from 'react';
import type { FlatList } from 'react-native';
import type { MallGoodsEntry } from '#/api/records/mall';
import { gridCardHeight, listCardHeight, sideBySide } from '../_goods/GoodsCards';
import type { GoodsChoice } from './GoodsChoice';
import { tabsHeight } from './MallFusionCategoryTabs';

/** Height of two goods in either layout. The list can keep its position when the layout changes. */
export const rowHeight = (isGrid: boolean) =>
  isGrid ? gridCardHeight() + sideBySide.gap : 2 * listCardHeight();

/** Scroll position of the goods, in points from the top of the page. */
export class GoodsPlace {
  readonly scroller = createRef<FlatList<MallGoodsEntry>>();
  /** The tabs have scrolled out of view and are fixed at the top. */
  @observable accessor isPinned = false;
  @observable private accessor tabs = 0;
  @observable private accessor window = 0;
  private rows = 0;
  /** Row to return to after a reload, once the goods have loaded; 0 if there is none. */
  private wanted: number;

  constructor(private readonly goods: GoodsChoice) {
    this.wanted = goods.row;
  }

  /** Height that keeps the tabs in place even if there are only a few goods. */
  get leastHeight() {
    return this.tabs + this.window;
  }

  @action measure(places: { window?: number; tabs?: number; rows?: number }) {
    Object.assign(this, places);
    this.comeBack();
  }

  @action moveTo(top: number) {
    this.isPinned = top > this.tabs;
    const { goods } = this;
    const passed = Math.floor((top + tabsHeight() - this.rows) / rowHeight(goods.isGrid));
    const row = Math.max(0, passed);
    if (this.wanted || row === goods.row) return;
    goods.remember(row);
    goods.goOn();
  }

  /** After a new choice, the list starts directly below the tabs. */
  beginAgain() {
    if (this.isPinned) this.scrollTo(this.tabs);
  }

  /** Scrolls to the position from before a reload. */
  comeBack() {
    const { wanted, rows, goods } = this;
    if (!wanted || !rows || !goods.list.records.length) return;
    this.wanted = 0;
    this.scrollTo(rows + wanted * rowHeight(goods.isGrid) - tabsHeight());
  }

  private scrollTo(offset: number) {
    this.scroller.current?.scrollToOffset({ offset, animated: false });
  }
}
