/** The best of several rounds: the machine's other work only ever adds to it. */
export function milliseconds(work: () => void): number {
  const rounds = Array.from({ length: 7 }, () => {
    const start = performance.now();
    work();
    return performance.now() - start;
  });
  return Math.min(...rounds);
}
