import type { PartyOrder, PartyStatus, RunningParty } from '../../src/api/records/party';
import type { Customer } from './customers';
import type { Subjects } from './world';

interface Party {
  uniqueId: string;
  master: Customer;
  shopId: number;
  addressId?: number;
  status: PartyStatus;
  /** Of the order that its master has placed. */
  orderNo: string;
}

/** Orders that several customers fill. Each customer is in one at most. */
export class Parties {
  private all: Party[] = [];

  start(master: Customer, place: { shop_id: number; address_id?: number }): PartyOrder {
    this.all = this.all.filter((party) => party.master !== master);
    const uniqueId = crypto.randomUUID();
    const party = {
      uniqueId,
      master,
      shopId: Number(place.shop_id),
      status: 0 as const,
      orderNo: '',
      ...(place.address_id && { addressId: Number(place.address_id) }),
    };
    this.all.push(party);
    return this.tell(party, master);
  }

  byId = (id: string) => this.all.find(({ uniqueId }) => uniqueId === id);

  runningOf(customer: Customer): RunningParty | null {
    const party = this.all.find(({ master, status }) => master === customer && status < 2);
    if (!party) return null;
    const { uniqueId, status, orderNo, master } = party;
    return { uniqueId, status, orderNo, userId: master.record.id };
  }

  /** Its master has placed its order, has paid it, or has let it go: then there is no number. */
  setOrder(id: string, status: PartyStatus, orderNo = '') {
    const party = this.byId(id);
    if (party) Object.assign(party, { status, orderNo });
  }

  move(party: Party, place: { shop_id: number; address_id?: number }) {
    party.shopId = Number(place.shop_id);
    if (place.address_id) party.addressId = Number(place.address_id);
  }

  tell({ master, ...party }: Party, customer: Customer): PartyOrder {
    return { ...party, isMaster: master === customer };
  }
}

declare module './world' {
  interface World {
    parties: Parties;
  }
}

export default { parties: () => new Parties() } satisfies Subjects;
