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

export function addAppStateListener() {
  states = AppState.addEventListener('change', (state) => {
    if (state === 'active') PushService.setBadge({ appBadge: 0, badge: 0 });
  });
}

export function removeAppStateListener() {
  states?.remove();
}
