/** Loads a script that holds lazily loaded modules. */
type Load = (script: string) => Promise<void>;

declare global {
  var __loadBundleAsync: Load;
  /** By script: those with what it shares with others. The build writes it (scripts/commonScript.js). */
  var sharedScripts: Record<string, string[]> | undefined;
}

const loadFrom = globalThis.__loadBundleAsync;

/** Milliseconds after which a download has come to a standstill; a page offers to try again a little later. */
const longestWait = 15_000;

/** How often a script came to a standstill, or not at all. */
const missed: Record<string, number> = {};

/** Under its old address a browser would wait for it again, or answer with the failure that it remembers. */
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
 * All are downloaded at once, but the script itself runs last: if one of the others failed, its modules
 * would be there without what they need, and trying again would fail for good.
 */
globalThis.__loadBundleAsync = async (script) => {
  const shared = globalThis.sharedScripts?.[script] ?? [];
  if (shared.length > 0) preload(script);
  await Promise.all(shared.map(load));
  await load(script);
};
