import { useState } from "react";

let lastKey = 0;

/**
 * A key for each row of a list that can be reordered. Rows hold what is being typed, so they have to move with
 * their entry; the entries themselves have no identity.
 */
export function useRowKeys(count: number) {
  const [held, setKeys] = useState<number[]>([]);
  let keys = held;
  if (held.length !== count) {
    keys = Array.from({ length: count }, (_, index) => held[index] ?? ++lastKey);
    setKeys(keys);
  }
  return {
    keys,
    remove: (index: number) => setKeys(keys.toSpliced(index, 1)),
    swap: (index: number, other: number) => setKeys(swapped(keys, index, other)),
  };
}

export function swapped<T>(list: readonly T[], index: number, other: number): T[] {
  return list.with(index, list[other]!).with(other, list[index]!);
}
