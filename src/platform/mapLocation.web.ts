import type { MapLocation } from './mapLocation';
import { phone } from './phone';

let started = false;

export const mapLocation: MapLocation = {
  init: async () => {},
  setAccuracy: () => {},
  isStarted: async () => started,
  startLocation: () => {
    started = true;
  },
  getCurrentLocation: async () =>
    phone.state.position && { ...phone.state.position, speed: 0, accuracy: 20, altitude: 0 },
};
