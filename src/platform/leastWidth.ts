/** Pages are never narrower. A phone's window keeps its width. */
export const leastWidth = 0;
