import { listFrom, recordOf } from '#/utils/shape';

export interface StaffCard {
  userName: string;
  /** Degrees Celsius. */
  temperature: string;
  /** "YYYY-MM-DD HH:mm:ss" */
  updatedAt: string;
  position: string;
  sex: string;
}

export const staffCardsIn = listFrom(
  recordOf<StaffCard>({ userName: '', temperature: '', updatedAt: '', position: '', sex: '' }),
);
