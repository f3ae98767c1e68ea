const anyOf = (digits: string) => digits[Math.floor(Math.random() * digits.length)];

/** Random, in the form 8-4-4-4-12 with upper-case digits. */
export const uuid = () =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    String(anyOf(place === 'x' ? '0123456789ABCDEF' : '89AB')),
  );
