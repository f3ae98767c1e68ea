import { action, observableRef } from 'mobx';
import { localStorageKeys } from '#/config/names';
import { onStoredElsewhere } from '#/platform/otherWindows';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { like, listOf } from '#/utils/shape';
import type { GivenCard } from '../params';

/** What the server doesn't send back of a gift. Without `sealed`, its code was lost. */
type Letter = Pick<GivenCard, 'cardNo' | 'label' | 'description' | 'words' | 'sealed'>;

const { giftLetters: key } = localStorageKeys;
const sound = listOf(like<Letter & { writtenAt: number }>({ cardNo: '', writtenAt: 0 }));

/** Milliseconds that a friend has to take the card. */
const timeToTake = 24 * 60 * 60_000;

/**
 * Letters of gifts that the server has created, or may have created, and that are still open as far
 * as this phone knows. They are stored because the phone may close the app before a gift is sent.
 */
class Letters {
  @observableRef private accessor all: NonNullable<ReturnType<typeof sound>> = [];

  constructor() {
    void this.restore();
    onStoredElsewhere(key, sound, this.take);
    // `User` removes the stored ones.
    stores.user.onCustomerChange(() => this.take([]));
  }

  private async restore() {
    const stored = await getStorage(key, sound);
    if (stored?.length) await this.store(stored);
  }

  private take = action((letters: typeof this.all) => {
    this.all = letters;
  });

  private store(letters: typeof this.all) {
    this.take(letters.filter(({ writtenAt }) => Date.now() - writtenAt < timeToTake));
    return setStorage(key, this.all);
  }

  private others = (cardNo: string) => this.all.filter((letter) => letter.cardNo !== cardNo);

  of = (cardNo: string): Letter | undefined => this.all.find((letter) => letter.cardNo === cardNo);

  keep = (letter: Letter) =>
    this.store([...this.others(letter.cardNo), { ...letter, writtenAt: Date.now() }]);

  forget = (cardNo: string) => this.store(this.others(cardNo));
}

export const letters = new Letters();
