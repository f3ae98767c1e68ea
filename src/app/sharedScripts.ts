/** Loads a script that holds lazily loaded modules. */
type Load = (script: string) => Promise<void>;

declare global {
  var __loadBundleAsync: Load;
  /** By script: those with what it shares with others. The build writes it (metro.config.js). */
  var sharedScripts: Record<string, string[]> | undefined;
}

const load = globalThis.__loadBundleAsync;

function preload(script: string) {
  const link = document.createElement('link');
  link.rel = 'preload';
  link.as = 'script';
  link.href = script;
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
