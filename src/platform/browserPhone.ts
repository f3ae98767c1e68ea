import { type PhoneState, phone } from './phone';

const key = 'phone.state';

function restore(): Partial<PhoneState> {
  try {
    return JSON.parse(globalThis.localStorage.getItem(key) ?? '{}');
  } catch {
    return {};
  }
}

/** The Android back key closes what lies above the page, else the page. */
function goBack() {
  const modal = document.querySelector('[aria-modal="true"]');
  if (!modal) return globalThis.history.back();
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
}

/** Without a network nothing is reached, whatever the browser itself could. */
function cutNetwork() {
  const { fetch } = globalThis;
  globalThis.fetch = (...request) =>
    phone.state.network === 'none'
      ? Promise.reject(new TypeError('Network request failed'))
      : fetch(...request);
}

/** Makes the browser the app's phone. It keeps its switches over a reload. */
export function startBrowserPhone() {
  phone.set(restore());
  phone.save = (state) => globalThis.localStorage.setItem(key, JSON.stringify(state));
  phone.on('back', goBack);
  cutNetwork();
  // The phone panel and tests reach the phone from outside the app.
  Object.assign(globalThis, { phone });
}
