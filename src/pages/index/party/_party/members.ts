import type { PartyMember } from '#/api/records/party';
import type { TeaBagItem } from '#/rules/bag/records';
import { storedTea } from '#/store/bag/storedShapes';
import { parse } from '#/utils/shape';

export interface RoomMember extends PartyMember {
  productsList: TeaBagItem[];
}

/** Reads a member's goods, which the server keeps as JSON text. `uId` marks whose they are. */
const goodsOf = ({ products, userId }: PartyMember): TeaBagItem[] =>
  (parse(products, storedTea) ?? []).map((item) => ({ ...item, uId: userId }));

/** Members with their goods, the customer first. */
export const roomMembers = (members: readonly PartyMember[]): RoomMember[] =>
  members
    .map((member) => ({ ...member, productsList: goodsOf(member) }))
    .sort((a, b) => Number(b.isMine) - Number(a.isMine));
