import { localStorageKeys } from '#/config/names';
import { like, type Shape } from '#/utils/shape';
import { memoryIn } from './browserMemory';

const memory = memoryIn(() => sessionStorage);
const shared = memoryIn(() => localStorage);

/** Mobile browsers may close a hidden tab without another event. */
function onLeave(run: () => void) {
  for (const event of ['visibilitychange', 'pagehide']) globalThis.addEventListener?.(event, run);
}

/** Who has left the tab, and on which page. */
const leaving = () => ({
  customerId: shared.read(localStorageKeys.user, like<{ id: number }>({ id: 0 }))?.id ?? 0,
  address: globalThis.location?.href,
});
const left = memory.read('left', like<ReturnType<typeof leaving>>({ customerId: 0, address: '' }));
onLeave(() => memory.write('left', leaving()));

// Another customer may have logged in, in another window, while this tab was closed.
if (left?.customerId && left.customerId !== leaving().customerId) memory.clear();
const isReload = left?.address === leaving().address;

/** Data that survives a reload, but ends with the browser tab. */
export const tabMemory = {
  read: memory.read,
  write: memory.write,
  /** Restores a record after a reload, but not if the tab has opened another address. */
  keep<T extends object>(key: string, record: T, shape: Shape<T>) {
    if (isReload) Object.assign(record, memory.read(key, shape));
    onLeave(() => memory.write(key, record));
  },
};
