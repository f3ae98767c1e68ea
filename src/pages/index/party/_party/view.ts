import { createStyles } from '#/framework/units';
import type { Room } from './Room';
import type { RoomActions } from './RoomActions';
import type { RoomShop } from './RoomShop';

export interface RoomParts {
  room: Room;
  shop: RoomShop;
  actions: RoomActions;
}

export const { card } = createStyles({
  card: {
    marginHorizontal: 12,
    marginTop: 12,
    padding: 16,
    borderRadius: 12,
    gap: 14,
    backgroundColor: '#fff',
  },
});
