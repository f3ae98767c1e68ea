/**
 * Other hosts of the same pages bring new versions by themselves and say so here. On a phone the app's own
 * update does it, so nothing is ever ready and no callback is called.
 */
const manager = {
  onUpdateReady: (_callback: () => void) => {},
  applyUpdate: () => {},
  onCheckForUpdate: (_callback: () => void) => {},
  onUpdateFailed: (_callback: () => void) => {},
};

export const UpdateManager = { ...manager, getUpdateManager: () => manager };
