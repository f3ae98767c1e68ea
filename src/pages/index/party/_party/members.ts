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

/** Reads a member's drinks, which the server keeps as the JSON text that their phone has sent. */
function drinksOf({ products, userId }: PartyMember) {
  const sent = products ? parse(products, (drinks) => [drinks ?? []].flat()) : [];
  // `uId` marks whose they are.
  const productsList = (sent ?? []).flatMap((item) => {
    const read = bagItemIn(item);
    return read ? [{ ...read, uId: userId }] : [];
  });
  return { productsList, hasUnusable: productsList.length !== sent?.length };
}

/** Members with their drinks, the customer first. */
export const roomMembers = (members: readonly PartyMember[]): RoomMember[] =>
  members
    .map((member) => ({ ...member, ...drinksOf(member) }))
    .sort((a, b) => Number(b.isMine) - Number(a.isMine));
