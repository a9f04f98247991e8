/** Milliseconds until the page gets a turn: there must be time left to draw in the same frame. */
const slice = 8;

/** Works through a long list without holding up the page. A short one takes no turn. */
export async function mapInSlices<Item, Result>(
  list: readonly Item[],
  map: (item: Item) => Result,
): Promise<Result[]> {
  const results: Result[] = [];
  let start = performance.now();
  for (const item of list) {
    if (performance.now() - start > slice) {
      await pageTurn();
      start = performance.now();
    }
    results.push(map(item));
  }
  return results;
}

/** Browsers slow down the timers of hidden pages, but not messages. */
function pageTurn(): Promise<void> {
  const { port1, port2 } = new MessageChannel();
  return new Promise((resolve) => {
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(null);
  });
}
