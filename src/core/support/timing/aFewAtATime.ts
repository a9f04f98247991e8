const mostAtOnce = 4;

/** Has the server do something for each of many. All get their turn; rejects at the end when one of them failed. */
export async function aFewAtATime<Item>(
  items: readonly Item[],
  send: (item: Item) => Promise<unknown>,
): Promise<void> {
  const waiting = items.values();
  const failures: unknown[] = [];
  const work = async () => {
    for (const item of waiting) await send(item).catch((failure) => failures.push(failure));
  };
  await Promise.all(Array.from({ length: mostAtOnce }, work));
  if (failures.length > 0) throw failures[0];
}
