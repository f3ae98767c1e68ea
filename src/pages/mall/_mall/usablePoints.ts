import { getAllPointJava } from '#/api/member';
import { localStorageKeys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { number } from '#/utils/shape';

/** `User` removes the saved points for the next customer. */
const { points: key } = localStorageKeys;

export const keepPoints = (points: number) => setStorage(key, points);

/** Loads the customer's points; undefined if that fails. */
export async function askPoints(): Promise<number | undefined> {
  const { code, data } = await getAllPointJava();
  const points = code === 0 ? data?.usableScore : undefined;
  if (points !== undefined) await keepPoints(points);
  return points;
}

/** Returns the saved points. Loads them again if they are too few, because they may have grown. */
export async function pointsFor(score: number): Promise<number | undefined> {
  const kept = await getStorage(key, number);
  return kept && kept < score ? askPoints() : kept || undefined;
}
