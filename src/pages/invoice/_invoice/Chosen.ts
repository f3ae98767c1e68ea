import { action, computed, observableRef } from 'mobx';
import type { PagedRecords } from '#/kit/PagedRecords';

interface Order {
  no: string;
  payment?: number | string;
}

/** Chosen orders, in the order of the taps. */
export class Chosen<T extends Order> {
  @observableRef private accessor orders: ReadonlyMap<string, T> = new Map();

  has = ({ no }: T) => this.orders.has(no);

  get count() {
    return this.orders.size;
  }

  get nos() {
    return [...this.orders.keys()];
  }

  /** Sum of the amounts, without rounding errors. Undefined if an amount is missing. */
  @computed get total() {
    const coins = ({ payment }: T) => Math.round(Number(payment) * 100);
    const sum = [...this.orders.values()].reduce((all, order) => all + coins(order), 0) / 100;
    return Number.isNaN(sum) ? undefined : sum;
  }

  @action choose = (order: T, isChosen: boolean) => {
    const orders = new Map(this.orders);
    if (isChosen) orders.set(order.no, order);
    else orders.delete(order.no);
    this.orders = orders;
  };

  hasAll = (orders: readonly T[]) => orders.length > 0 && orders.every(this.has);

  @action chooseAll = (orders: readonly T[]) => {
    this.orders = new Map(orders.map((order) => [order.no, order]));
  };

  /** Refreshes the list, and drops chosen orders that it no longer offers. */
  async refresh(list: PagedRecords<T>) {
    if (!(await list.refresh())) return;
    const isOffered = (no: string) => list.records.some((order) => order.no === no);
    // New orders may have moved the last ones to the next page.
    if (!this.nos.every(isOffered)) await list.loadMore();
    if (!list.hasFailed) this.keep(isOffered);
  }

  @action private keep(isOffered: (no: string) => boolean) {
    this.orders = new Map([...this.orders].filter(([no]) => isOffered(no)));
  }
}
