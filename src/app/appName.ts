/** By this name the native shell asks for the app. */
export const AppName = { name: 'marnivex' };
