import type { Subjects } from './world';

/** Pictures that customers sent. They are drawn without a login, so each address is one that nobody guesses. */
export class Uploads {
  private pictures = new Map<string, ArrayBuffer>();

  /** Answers the picture's number, and its path on this server. */
  add(picture: ArrayBuffer) {
    const name = crypto.randomUUID();
    this.pictures.set(name, picture);
    return { id: this.pictures.size, path: `/uploads/${name}` };
  }

  /** By the number with which it was answered. */
  pathOf(id: number) {
    const name = [...this.pictures.keys()][id - 1];
    return name && `/uploads/${name}`;
  }

  get = (name: string) => this.pictures.get(name);
}

declare module './world' {
  interface World {
    uploads: Uploads;
  }
}

export default { uploads: () => new Uploads() } satisfies Subjects;
