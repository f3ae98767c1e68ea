export type Permission =
  | 'callPhone'
  | 'camera'
  | 'photoLibrary'
  | 'addPhotos'
  | 'readStorage'
  | 'writeStorage'
  | 'readPhoneState'
  | 'fineLocation'
  | 'coarseLocation'
  | 'locationWhenInUse';

/** With "ask", the simulated customer agrees when asked. */
export type Decision = 'ask' | 'granted' | 'denied';

export interface PhoneState {
  /** Country code in lower case; empty without a SIM. */
  simCountry: string;
  /** Country of the phone's first locale. */
  localeCountry: string;
  /** Null if the phone can't find its position. */
  position: { latitude: number; longitude: number } | null;
  network: 'wifi' | 'cellular' | 'none';
  permissions: Partial<Record<Permission, Decision>>;
  /** Package names of the installed apps, and "wechat". */
  apps: string[];
  /** The customer's account at the messenger; created when it is first needed. */
  weChatAccount?: string;
  /** Alias under which the app is registered with the push vendor. */
  pushAlias?: string;
}

/** Places with a shop nearby. */
export const positions = {
  Shenzhen: { latitude: 22.519635, longitude: 113.942118 },
  Shanghai: { latitude: 31.230416, longitude: 121.454701 },
  'Hong Kong': { latitude: 22.296598, longitude: 114.172241 },
  Singapore: { latitude: 1.30408, longitude: 103.83186 },
  Tokyo: { latitude: 35.658034, longitude: 139.701636 },
};

const defaults: PhoneState = {
  simCountry: 'cn',
  localeCountry: 'CN',
  position: positions.Shenzhen,
  network: 'wifi',
  permissions: {},
  apps: ['wechat'],
};

export interface PushMessage {
  notificationEventType: string;
  extras: Record<string, string | number>;
}

export interface PhoneEvents {
  /** Another app, or the camera, opened a link with this app. */
  link: string;
  push: PushMessage;
  back: undefined;
  /** The customer came back to the app from the phone's settings. */
  return: undefined;
  locale: undefined;
  network: PhoneState['network'];
  /** The app used something outside itself; the phone panel lists these events. */
  outside: { what: string; details?: unknown };
  changed: undefined;
}

type Listener<E extends keyof PhoneEvents> = (value: PhoneEvents[E]) => void;

/**
 * The simulated phone, used wherever a real one or a vendor's SDK is missing. In a browser, the phone
 * panel controls it; on a phone without the SDKs, the defaults apply.
 */
class Phone {
  state = defaults;
  private listeners: { [E in keyof PhoneEvents]?: Set<Listener<E>> } = {};

  /** Receives what the app's scanner reads; only set while the scanner is open. */
  scanner?: (text: string) => void;

  /**
   * Holds a QR code in front of the camera. If the app isn't scanning, the phone opens it as a
   * link.
   */
  see(text: string) {
    if (this.scanner) this.scanner(text);
    else this.emit('link', text);
  }

  /** Stores the state so that it survives a reload. */
  save?: (state: PhoneState) => void;

  set(change: Partial<PhoneState>) {
    const before = this.state;
    this.state = { ...before, ...change };
    this.save?.(this.state);
    if (this.state.network !== before.network) this.emit('network', this.state.network);
    if (this.state.localeCountry !== before.localeCountry) this.emit('locale', undefined);
    this.emit('changed', undefined);
  }

  reset() {
    this.set(defaults);
  }

  on<E extends keyof PhoneEvents>(event: E, listener: Listener<E>) {
    const listeners: Set<Listener<E>> = this.listeners[event] ?? new Set();
    Object.assign(this.listeners, { [event]: listeners.add(listener) });
    return { remove: () => void listeners.delete(listener) };
  }

  emit<E extends keyof PhoneEvents>(event: E, value: PhoneEvents[E]) {
    for (const listener of [...((this.listeners[event] as Set<Listener<E>>) ?? [])])
      listener(value);
  }
}

export const phone = new Phone();
