export const leastWidth = () => 0;
