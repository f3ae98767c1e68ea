import type { PartyMember } from '#/api/records/party';
import type { TeaBagItem } from '#/rules/bag/records';
import { parse } from '#/utils/shape';
import { bagItemIn } from './bagItemIn';

export interface RoomMember extends PartyMember {
  /** What can be ordered. */
  productsList: TeaBagItem[];
  /** Whether the member has also chosen something that can't be ordered. */
  hasUnusable: boolean;
}

/** Reads a member's goods, which the server keeps as the JSON text that their phone has sent. */
function goodsOf({ products, userId }: PartyMember) {
  const sent = products ? parse(products, (goods) => [goods ?? []].flat()) : [];
  // `uId` marks whose they are.
  const productsList = (sent ?? []).flatMap((item) => {
    const read = bagItemIn(item);
    return read ? [{ ...read, uId: userId }] : [];
  });
  return { productsList, hasUnusable: productsList.length !== sent?.length };
}

/** Members with their goods, the customer first. */
export const roomMembers = (members: readonly PartyMember[]): RoomMember[] =>
  members
    .map((member) => ({ ...member, ...goodsOf(member) }))
    .sort((a, b) => Number(b.isMine) - Number(a.isMine));
