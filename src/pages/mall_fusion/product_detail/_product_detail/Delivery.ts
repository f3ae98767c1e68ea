import { observableRef, runInAction } from 'mobx';
import { findPositionSoon, type LocationFix } from '#/adapter/location';
import { getLastAdress } from '#/api/address';
import { checkProductStrategy } from '#/api/mall';
import type { DeliveryAddress } from '#/api/records/address';
import type { MallSaleStrategy } from '#/api/records/mall';
import { strategyQuery } from '#/rules/checkout/strategy';
import { settleOrders } from '#/store/orders/settleOrders';
import type { Stores } from '#/store/registry';

interface Judged {
  /** Undefined if the customer's location was used. */
  addressId?: number;
  strategy: MallSaleStrategy;
}

/**
 * Whether goods can be delivered to the customer's address, the freight, and the purchase limit.
 */
export class Delivery {
  @observableRef private accessor judged: Judged | undefined;
  /** The address from the server, which a newer one from the server may replace. */
  private remembered?: DeliveryAddress | null;
  private checks = 0;

  constructor(
    readonly itemNo: string,
    private readonly bags: Stores['shoppingBagStore'],
  ) {}

  /** Undefined until the current address has been checked. */
  get strategy() {
    const { judged, bags } = this;
    return judged?.addressId === bags.departmentAddress?.id ? judged?.strategy : undefined;
  }

  /** Only the latest check counts. Repeats itself if the position is found late. */
  check = async (found?: LocationFix): Promise<void> => {
    this.checks += 1;
    const { checks } = this;
    await this.findAddress();
    const address = this.bags.departmentAddress;
    const checkAgain = (fix: LocationFix) => checks === this.checks && void this.check(fix);
    const place = address ?? found ?? (await findPositionSoon(checkAgain));
    if (checks !== this.checks) return;
    await settleOrders();
    const { code, data } = await checkProductStrategy(strategyQuery([this], place));
    if (code !== 0 || !data || checks !== this.checks) return;
    // Goods without terms are delivered everywhere, free of charge.
    const [strategy = { itemNo: this.itemNo }] = data;
    runInAction(() => {
      this.judged = { addressId: address?.id, strategy };
    });
    this.bags.setDepartmentSaleStrategy(data.slice(0, 1));
  };

  /** The result doesn't apply to the next customer. */
  forget() {
    this.checks += 1;
    runInAction(() => {
      this.judged = undefined;
    });
  }

  /**
   * Loads the address of the last order, unless the customer has chosen one in the app, which the
   * server may not know yet.
   */
  private async findAddress() {
    const { bags } = this;
    const known = bags.departmentAddress;
    if (known && known !== this.remembered) return;
    const { code, data } = await getLastAdress();
    if (code !== 0 || bags.departmentAddress !== known) return;
    bags.setDepartmentAddress(data ?? null);
    this.remembered = bags.departmentAddress;
  }
}
