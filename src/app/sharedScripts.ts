/** Loads a script that contains lazily loaded modules. */
type Load = (script: string) => Promise<void>;

declare global {
  var __loadBundleAsync: Load;
  /**
   * Scripts that each script needs because it shares modules with others. Written by the build, see
   * scripts/commonScript.js.
   */
  var sharedScripts: Record<string, string[]> | undefined;
}

const loadFrom = globalThis.__loadBundleAsync;

/** Milliseconds after which a download counts as stalled. Pages offer to retry a little later. */
const longestWait = 15_000;

/** Number of stalled or failed downloads by script. */
const missed: Record<string, number> = {};

/**
 * Changes the address after each miss. With the old one, a browser would go on waiting for the
 * stalled download, or repeat the failure that it remembers.
 */
const addressOf = (script: string) => (missed[script] ? `${script}?${missed[script]}` : script);

async function load(script: string) {
  const miss = () => {
    missed[script] = (missed[script] ?? 0) + 1;
  };
  const timer = setTimeout(miss, longestWait);
  try {
    await loadFrom(addressOf(script));
  } catch (error) {
    miss();
    throw error;
  } finally {
    clearTimeout(timer);
  }
}

function preload(script: string) {
  const link = document.createElement('link');
  link.rel = 'preload';
  link.as = 'script';
  link.href = addressOf(script);
  document.head.append(link);
}

/**
 * Downloads all needed scripts at once, but runs the requested one last. If it ran although another
 * one had failed, its modules would be registered without their dependencies, and every retry would
 * fail.
 */
globalThis.__loadBundleAsync = async (script) => {
  const shared = globalThis.sharedScripts?.[script] ?? [];
  if (shared.length > 0) preload(script);
  await Promise.all(shared.map(load));
  await load(script);
};
