import { observableRef, runInAction } from 'mobx';
import { LocationAdapter } from '#/adapter/location';
import { checkProductStrategy, getLastAdress } from '#/api/mall';
import type { DeliveryAddress } from '#/api/records/address';
import type { MallSaleStrategy } from '#/api/records/mall';
import { strategyQuery } from '#/rules/checkout/strategy';
import type { Stores } from '#/store/registry';

interface Judged {
  /** Undefined: where the customer is. */
  addressId?: number;
  strategy: MallSaleStrategy;
}

/** Whether goods are sent to the customer's address, at what freight, and how many of them they may buy. */
export class Delivery {
  @observableRef private accessor judged: Judged | undefined;
  /** The address that the server has told: a newer one may take its place. */
  private remembered?: DeliveryAddress | null;
  private checks = 0;

  constructor(
    readonly itemNo: string,
    private readonly bags: Stores['shoppingBagStore'],
  ) {}

  /** Undefined as long as nobody has said anything of the present address. */
  get strategy() {
    const { judged, bags } = this;
    return judged?.addressId === bags.departmentAddress?.id ? judged?.strategy : undefined;
  }

  /** Only the newest check counts. */
  check = async () => {
    this.checks += 1;
    const { checks } = this;
    await this.findAddress();
    const address = this.bags.departmentAddress;
    const place = address ?? (await LocationAdapter.getLocation());
    if (checks !== this.checks) return;
    const { code, data } = await checkProductStrategy(strategyQuery([this], place));
    const [strategy] = (code === 0 && data) || [];
    if (!strategy || checks !== this.checks) return;
    runInAction(() => {
      this.judged = { addressId: address?.id, strategy };
    });
    this.bags.setDepartmentSaleStrategy([strategy]);
  };

  /** What was said to one customer, or is about to be, isn't meant for the next. */
  forget() {
    this.checks += 1;
    runInAction(() => {
      this.judged = undefined;
    });
  }

  /** That of the last order. What the customer has picked here wins: the server may not have heard of it yet. */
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
