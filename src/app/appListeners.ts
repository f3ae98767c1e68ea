import { AppState } from 'react-native';
import { consent } from '#/adapter/consent';
import { parseZvQrUrl } from '#/adapter/deepLinkRouter';
import { PushService } from '#/adapter/pushService';
import { AppConfig } from '#/config/appConfig';
import { initialLink, onLink } from '#/platform/links';

type Subscription = { remove: () => void };
let links: Subscription | undefined;
let states: Subscription | undefined;

/** Opens a link, except those by which the messenger returns to the app. */
function follow(link: string | null | undefined) {
  if (!link || link.includes(AppConfig.WeChat_AppID)) return;
  consent.follow(() => parseZvQrUrl(link));
}

export async function initalLinkingListener() {
  follow(await initialLink());
}

export function addLinkingListener() {
  links = onLink(follow);
}

export function removeLinkingListener() {
  links?.remove();
}

/**
 * Phones keep the time zone in which the app was started. They only look again for a moment that they haven't
 * been asked about, such as a random one some years ago.
 */
const renewTimeZone = () => new Date(Date.now() * (0.8 + Math.random() / 10)).getTimezoneOffset();

export function addAppStateListener() {
  states = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    renewTimeZone();
    PushService.setBadge({ appBadge: 0, badge: 0 });
  });
}

export function removeAppStateListener() {
  states?.remove();
}
