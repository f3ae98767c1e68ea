import { phone } from './phone';

/** Always null: a browser starts at the address of a page, which the page stack opens itself. */
export const initialLink = async (): Promise<string | null> => null;

export const onLink = (listener: (link: string | undefined) => void) => phone.on('link', listener);

export const openOutside = async (link: string) =>
  phone.emit('outside', { what: 'Opened outside', details: link });
