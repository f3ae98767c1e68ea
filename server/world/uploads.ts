import type { Customer } from './customers';
import type { Subjects } from './world';

interface Picture {
  owner: Customer;
  file: ArrayBuffer;
}

/** Pictures from customers. They load without a login, so their addresses can't be guessed. */
class Uploads {
  private pictures = new Map<string, Picture>();

  add(owner: Customer, file: ArrayBuffer) {
    const name = crypto.randomUUID();
    this.pictures.set(name, { owner, file });
    return { id: this.pictures.size, path: `/uploads/${name}` };
  }

  /**
   * Paths of pictures by their numbers. Numbers are easy to guess, so they work only for the owner.
   */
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
