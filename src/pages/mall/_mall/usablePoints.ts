import { getAllPointJava } from '#/api/member';
import type { UsableScore } from '#/api/records/points';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { number, recordOf } from '#/utils/shape';

const key = 'points';

export const pointsIn = recordOf<UsableScore>({ usableScore: 0 });

/** For the pages of the gifts. */
export const keepPoints = (points: number) => setStorage(key, points);

/** How many points the customer has; undefined: nobody knows. */
export async function askPoints(): Promise<number | undefined> {
  const { code, data } = await getAllPointJava();
  const points = code === 0 ? pointsIn(data)?.usableScore : undefined;
  if (points !== undefined) await keepPoints(points);
  return points;
}

/** As the mall has shown them, if they reach: they may have grown since, and nobody is refused for what they had. */
export async function pointsFor(score: number): Promise<number | undefined> {
  const kept = await getStorage(key, number);
  return kept && kept < score ? askPoints() : kept || undefined;
}
