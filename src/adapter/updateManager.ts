/**
 * Mini-programs with the same pages announce new versions here. On a phone the app's own update
 * does that, so no callback is ever called.
 */
const manager = {
  onUpdateReady: (_callback: () => void) => {},
  applyUpdate: () => {},
  onCheckForUpdate: (_callback: () => void) => {},
  onUpdateFailed: (_callback: () => void) => {},
};

export const UpdateManager = { ...manager, getUpdateManager: () => manager };
