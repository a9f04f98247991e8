import { LayoutService } from "../../../core/entities/LayoutService";
import { signedOut } from "../../../core/server/sessionEvents";
import { getPath } from "../../../core/support/documents/paths";
import { safeParse } from "../../../core/support/documents/safeParse";
import type { LayoutChoice } from "../entities/useLayouts";

type Words = readonly string[];

/** An answer of so many documents doesn't hold up the admin, who is typing meanwhile. */
const portion = 200;

/** By the paths and the id of a layout: thousands of documents are read once, until one of them changes. */
const remembered = new Map<string, Words>();
LayoutService.Instance.listen(() => remembered.clear());
signedOut.listen(() => remembered.clear());

/** What the documents of exercises say at some paths, such as their equipment: by that, too, they are found. */
export async function exerciseWords(
  layouts: readonly LayoutChoice[],
  fields: readonly string[],
): Promise<ReadonlyMap<string, Words>> {
  const keyOf = ({ id }: LayoutChoice) => `${fields} ${id}`;
  const unknown = layouts.filter((layout) => layout.handle && !remembered.has(keyOf(layout)));
  for (let start = 0; start < unknown.length; start += portion) {
    const handles = unknown.slice(start, start + portion).map(({ handle }) => handle);
    const { data } = await LayoutService.Instance.loadLayoutsFull(`given [${handles}]`, {
      fetchPolicy: "no-cache",
    });
    for (const layout of data?.layouts ?? []) {
      if (!layout) continue;
      const document = safeParse(layout.document);
      remembered.set(keyOf(layout), fields.flatMap((path) => getPath(document, path) ?? []).map(String));
    }
  }
  return new Map(layouts.map((layout) => [layout.id ?? "", remembered.get(keyOf(layout)) ?? []]));
}
