import type { Org } from "../../records";
import { type Add, daysAgo } from "../newRecord";

const written = ["menu", "shortcut", "page"];

/** An earlier document: each of its lists was shorter. */
function earlier(document: string, missing: number): string {
  const shorten = ([name, value]: [string, unknown]) => [
    name,
    Array.isArray(value) && value.length > missing ? value.slice(0, value.length - missing) : value,
  ];
  return JSON.stringify(Object.fromEntries(Object.entries(JSON.parse(document)).map(shorten)));
}

/** The menus and pages grew in three steps. */
export function seedRevisions({ members, records }: Org, add: Add): void {
  const userId = [...members.values()].find(({ role }) => role === "admin")!.person.id;
  for (const { id: layoutId, handle, kind, document } of records.layouts) {
    if (!document || !written.includes(kind ?? "")) continue;
    for (const [missing, days] of [
      [3, 64],
      [1, 23],
      [0, 6],
    ] as const) {
      const createdAt = daysAgo(days + handle.length / 10);
      const markup = missing === 0 ? document : earlier(document, missing);
      add("layoutHistory", `${handle}-${days}`, "", {
        layoutId,
        userId,
        markup,
        createdAt,
        updatedAt: createdAt,
      });
    }
  }
}
