const modulus = 2_147_483_647;

/** A die that repeats its throws for the same seed. `roll(6)` returns 0 to 5. */
export function dice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (state * 48_271) % modulus;
    return state % sides;
  };
}

/** A random number generator from 0 to 1 that repeats its numbers for the same seed. */
export function numbers(seed: number) {
  const roll = dice(seed);
  return () => roll(modulus) / modulus;
}
