/** Chinese, Japanese and Korean characters. */
const wide = /[\u2e80-\ud7ff\uf900-\uff60]/g;

/** Length of a text in Latin letters. A Chinese or Japanese character counts as two. */
export const textWidth = (text: string) => text.length + (text.match(wide)?.length ?? 0);
