import { phoneMemory } from '#/config/phoneMemory';
import { settings } from '#/config/settings';
import { like, parse } from '#/utils/shape';
import { type PhoneState, phone, positions } from './phone';

const name = 'state';

/** Country and position of the simulated phone for each language of the browser. */
const homes: [language: RegExp, country: string, position: PhoneState['position']][] = [
  [/^zh-(hk|mo|tw|hant)/i, 'HK', positions['Hong Kong']],
  [/^zh/, 'CN', positions.Shenzhen],
  [/^en/, 'SG', positions.Singapore],
  [/^ja/, 'JP', positions.Tokyo],
];

/** Initial state of the simulated phone, chosen by the browser's languages. */
function atHome(): Partial<PhoneState> {
  for (const language of navigator.languages) {
    const home = homes.find(([marks]) => marks.test(language));
    if (!home) continue;
    const [, country, position] = home;
    return { simCountry: country.toLowerCase(), localeCountry: country, position };
  }
  return {};
}

const restore = () => parse(phoneMemory.read(name) ?? '', like<Partial<PhoneState>>({}));

/** Makes all requests fail while the simulated phone has no network. */
function cutNetwork() {
  const { fetch } = globalThis;
  globalThis.fetch = (...request) =>
    phone.state.network === 'none'
      ? Promise.reject(new TypeError('Network request failed'))
      : fetch(...request);
}

/** For real servers: they get no invented position, and the app doesn't ask for permission. */
const nowhere: Partial<PhoneState> = {
  position: null,
  permissions: { fineLocation: 'denied', coarseLocation: 'denied', locationWhenInUse: 'denied' },
};

/**
 * Starts the simulated phone. With the stand-in server, its state survives a reload, so that the
 * settings of the phone panel stay.
 */
export function startBrowserPhone() {
  if (settings.isStandIn) {
    phone.set(restore() ?? atHome());
    phone.save = (state) => phoneMemory.write(name, JSON.stringify(state));
  } else {
    phone.set({ ...atHome(), ...nowhere });
  }
  phone.on('back', () => globalThis.history.back());
  cutNetwork();
  // The phone panel and tests reach the phone from outside the app.
  Object.assign(globalThis, { phone });
}
