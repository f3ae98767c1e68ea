import { action, observable } from 'mobx';
import { localStorageKeys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';

const key = localStorageKeys.agreePortocol;

/** Whether the customer has accepted the privacy policy and the terms. Nobody uses the app before. */
class Consent {
  /** Undefined until storage was read. */
  @observable accessor isGiven: boolean | undefined;
  private next: (() => void) | undefined;

  async read() {
    const isGiven = (await getStorage(key)) === true;
    this.note(isGiven);
    return isGiven;
  }

  decide(isGiven: boolean) {
    void setStorage(key, isGiven);
    this.note(isGiven);
  }

  @action private note(isGiven: boolean) {
    this.isGiven = isGiven;
    const { next } = this;
    if (!isGiven || !next) return;
    this.next = undefined;
    next();
  }

  /** Follows a link or a notification at once, or the latest one after the consent. */
  follow(open: () => void) {
    if (this.isGiven) open();
    else this.next = open;
  }
}

export const consent = new Consent();
