import type { PartyMember } from '#/api/records/party';
import type { TeaBagItem } from '#/rules/bag/records';
import { storedTea } from '#/store/bag/storedShapes';
import { parse } from '#/utils/shape';

export interface RoomMember extends PartyMember {
  productsList: TeaBagItem[];
}

/** Texts that can't be read are no goods. Whose they are is counted by `uId`. */
const goodsOf = ({ products, userId }: PartyMember): TeaBagItem[] =>
  (parse(products, storedTea) ?? []).map((item) => ({ ...item, uId: userId }));

/** As the room shows them: the customer comes first. */
export const roomMembers = (members: readonly PartyMember[]): RoomMember[] =>
  members
    .map((member) => ({ ...member, productsList: goodsOf(member) }))
    .sort((a, b) => Number(b.isMine) - Number(a.isMine));
