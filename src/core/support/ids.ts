let sequence = 0;

/** The next number of the one sequence behind every id made in this run. */
export function nextId(): number {
  sequence += 1;
  return sequence;
}
