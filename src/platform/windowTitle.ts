/** Only browser windows have a title. */
export const setWindowTitle = (_title?: string) => {};
