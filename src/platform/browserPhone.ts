import { phoneMemory } from '#/config/phoneMemory';
import { settings } from '#/config/settings';
import { like, parse } from '#/utils/shape';
import { type PhoneState, phone, positions } from './phone';

const name = 'state';

/** Where the readers of a language are at home. */
const homes: [language: RegExp, country: string, position: PhoneState['position']][] = [
  [/^zh-(hk|mo|tw|hant)/i, 'HK', positions['Hong Kong']],
  [/^zh/, 'CN', positions.Shenzhen],
  [/^en/, 'SG', positions.Singapore],
  [/^ja/, 'JP', positions.Tokyo],
];

/** A new phone is at home where one of the browser's languages is read. */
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

/** Without a network nothing is reached, whatever the browser itself could. */
function cutNetwork() {
  const { fetch } = globalThis;
  globalThis.fetch = (...request) =>
    phone.state.network === 'none'
      ? Promise.reject(new TypeError('Network request failed'))
      : fetch(...request);
}

/** Real servers are told no made-up position, and the customer is asked for none. */
const nowhere: Partial<PhoneState> = {
  position: null,
  permissions: { fineLocation: 'denied', coarseLocation: 'denied', locationWhenInUse: 'denied' },
};

/** Makes the browser the app's phone. Where a panel can turn its switches, it keeps them over a reload. */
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
