/** Only a browser's window has a title. */
export const setWindowTitle = (_title?: string) => {};
