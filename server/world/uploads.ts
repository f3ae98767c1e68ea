import type { Customer } from './customers';
import type { Subjects } from './world';

interface Picture {
  owner: Customer;
  file: ArrayBuffer;
}

/** Pictures that customers sent. They are drawn without a login, so each address is one that nobody guesses. */
class Uploads {
  private pictures = new Map<string, Picture>();

  /** Answers the picture's number, and its path on this server. */
  add(owner: Customer, file: ArrayBuffer) {
    const name = crypto.randomUUID();
    this.pictures.set(name, { owner, file });
    return { id: this.pictures.size, path: `/uploads/${name}` };
  }

  /** By the numbers with which they were answered. A number is easily guessed, so it works for its owner only. */
  pathsOf(owner: Customer, ids: readonly number[]) {
    const all = [...this.pictures];
    return ids.flatMap((id) => {
      const [name, picture] = all[Number(id) - 1] ?? [];
      return picture?.owner === owner ? [`/uploads/${name}`] : [];
    });
  }

  get = (name: string) => this.pictures.get(name)?.file;
}

declare module './world' {
  interface World {
    uploads: Uploads;
  }
}

export default { uploads: () => new Uploads() } satisfies Subjects;
