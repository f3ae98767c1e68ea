/** Name under which the native shell starts the app. */
export const AppName = { name: 'marnivex' };
