import { openOutside } from './links';

export const dial = (phoneNumber: string) =>
  openOutside(`tel:${phoneNumber.replace(/[^\d+*#,;]/g, '')}`);
