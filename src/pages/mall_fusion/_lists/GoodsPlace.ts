import { action, observable } from 'mobx';
import { createRef } from 'react';
import type { FlatList } from 'react-native';
import type { MallGoodsEntry } from '#/api/records/mall';
import { gridCardHeight, listCardHeight, sideBySide } from '../_goods/GoodsCards';
import type { GoodsChoice } from './GoodsChoice';
import { tabsHeight } from './MallFusionCategoryTabs';

/** Two goods make a row, side by side or one below the other: the list need not begin anew for the other look. */
export const rowHeight = (isGrid: boolean) =>
  isGrid ? gridCardHeight() + sideBySide.gap : 2 * listCardHeight();

/** Where in the page the customer is, in points from its top. */
export class GoodsPlace {
  readonly scroller = createRef<FlatList<MallGoodsEntry>>();
  /** The tabs would be out of view. */
  @observable accessor isPinned = false;
  @observable private accessor tabs = 0;
  @observable private accessor window = 0;
  private rows = 0;
  /** After a reload, until there are goods to go to. */
  private wanted: number;

  constructor(private readonly goods: GoodsChoice) {
    this.wanted = goods.row;
  }

  /** However few goods there are, the tabs can stay where they were tapped. */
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

  /** Other goods begin below their tabs. */
  beginAgain() {
    if (this.isPinned) this.scrollTo(this.tabs);
  }

  /** To where the customer was before the reload. */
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
