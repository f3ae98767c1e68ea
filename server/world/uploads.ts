import type { Subjects } from './world';

/** Pictures that customers sent. */
export class Uploads {
  private pictures: ArrayBuffer[] = [];

  /** Answers the picture's id. */
  add(picture: ArrayBuffer): number {
    return this.pictures.push(picture);
  }

  get = (id: number): ArrayBuffer | undefined => this.pictures[id - 1];
}

declare module './world' {
  interface World {
    uploads: Uploads;
  }
}

export default { uploads: () => new Uploads() } satisfies Subjects;
