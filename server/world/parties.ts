import type { PartyOrder, RunningParty } from '../../src/api/records/party';
import type { Customer } from './customers';
import type { Subjects } from './world';

interface Party {
  uniqueId: string;
  master: Customer;
  shopId: number;
  addressId?: number;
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
      ...(place.address_id && { addressId: Number(place.address_id) }),
    };
    this.all.push(party);
    return this.tell(party, master);
  }

  byId = (id: string) => this.all.find(({ uniqueId }) => uniqueId === id);

  runningOf(customer: Customer): RunningParty | null {
    const party = this.all.find(({ master }) => master === customer);
    return party
      ? { uniqueId: party.uniqueId, status: 0, orderNo: '', userId: party.master.record.id }
      : null;
  }

  move(party: Party, place: { shop_id: number; address_id?: number }) {
    party.shopId = Number(place.shop_id);
    if (place.address_id) party.addressId = Number(place.address_id);
  }

  tell({ uniqueId, shopId, addressId, master }: Party, customer: Customer): PartyOrder {
    return { uniqueId, status: 0, orderNo: '', shopId, addressId, isMaster: master === customer };
  }
}

declare module './world' {
  interface World {
    parties: Parties;
  }
}

export default { parties: () => new Parties() } satisfies Subjects;
