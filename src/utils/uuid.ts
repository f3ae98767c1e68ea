const anyOf = (digits: string) => digits[Math.floor(Math.random() * digits.length)];

/** Random version 4 UUID in upper case. */
export const uuid = () =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    String(anyOf(place === 'x' ? '0123456789ABCDEF' : '89AB')),
  );
