import type { Room } from './Room';
import type { RoomActions } from './RoomActions';
import type { RoomShop } from './RoomShop';

export interface RoomParts {
  room: Room;
  shop: RoomShop;
  actions: RoomActions;
}
