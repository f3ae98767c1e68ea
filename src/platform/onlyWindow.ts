/** Whether no other window of the app is open. A phone has only one. */
export const isOnlyWindow = async () => true;
