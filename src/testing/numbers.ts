/** A random number generator from 0 to 1 that repeats its numbers for the same seed. */
export function numbers(seed: number) {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}
