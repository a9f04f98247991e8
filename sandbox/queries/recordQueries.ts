/** The small grammars: layouts, single records, the inbox and the data store. */
import type { InboxEntry, OrgRecord } from "../records";
import { QueryText, readIdQuery } from "./QueryText";

const layoutKinds = [
  "page",
  "chart",
  "form",
  "data",
  "config",
  "barcode",
  "menu",
  "shortcut",
  "navigation",
  "recipe",
  "assistant",
] as const;
const locations = ["any", "mobile", "web", "card", "team", "system", "post"] as const;

function byHandle<Kept extends { handle: string }>(records: Kept[], text: QueryText): Kept[] {
  text.symbol("@");
  const handle = text.match(/\s*([\w.-]+)\s*$/y)?.[1] ?? text.fail();
  return records.filter((record) => record.handle === handle);
}

export function selectLayouts(queryText: string | null | undefined, layouts: OrgRecord[]): OrgRecord[] {
  const ordered = [...layouts].sort(
    (one, other) => (one.order ?? 0) - (other.order ?? 0) || (one.name < other.name ? -1 : 1),
  );
  const plainText = queryText?.trim() ?? "";
  const single = readIdQuery(plainText);
  if (single) return layouts.filter(({ id }) => id === single.id);
  const text = new QueryText(plainText || "all");
  if (text.take("all")) return text.isDone ? ordered : text.fail();
  if (text.take("given")) {
    const items = text.list();
    if (!text.isDone) text.fail();
    return items.flatMap((item) => layouts.find(({ handle }) => handle === item) ?? []);
  }

  const shelves: { kind: string; location: string }[] = [];
  do {
    const kind = text.takeOneOf(...layoutKinds);
    if (!kind) return shelves.length > 0 ? text.fail() : byHandle(layouts, text);
    shelves.push({
      kind,
      location: text.symbol(":") ? (text.takeOneOf(...locations) ?? text.fail()) : "any",
    });
  } while (text.symbol(","));
  if (!text.isDone) text.fail();
  return ordered.filter(({ kind, location, classification }) =>
    shelves.some(
      (shelf) =>
        (shelf.kind === kind || (shelf.kind === "assistant" && classification === "assistant")) &&
        (shelf.location === "any" || location === "any" || !location || shelf.location === location),
    ),
  );
}

/** "id:…", "@handle", a bare handle or "parent:…"; an empty text selects all. */
export function selectRecords<Kept extends { id: string; handle: string; triggerId?: unknown }>(
  queryText: string | null | undefined,
  records: Kept[],
): Kept[] {
  const plainText = queryText?.trim() ?? "";
  const parent = /^parent\s*:\s*([0-9a-f-]{36})$/i.exec(plainText)?.[1];
  if (parent) return records.filter(({ triggerId }) => triggerId === parent);
  const single = readIdQuery(plainText);
  if (single) return records.filter(({ id }) => id === single.id);
  const text = new QueryText(plainText || "all");
  return text.take("all") && text.isDone ? records : byHandle(records, text);
}

export function selectInbox(queryText: string | null | undefined, entries: InboxEntry[]): InboxEntry[] {
  const plainText = queryText?.trim() ?? "";
  const single = readIdQuery(plainText);
  if (single) return entries.filter(({ id }) => id === single.id);
  const text = new QueryText(plainText || "*");
  if (!text.symbol("*") && !text.take("all")) text.fail();
  let rows = entries;
  if (text.take("where")) {
    do {
      const field = text.takeOneOf("status", "state", "ruleStep", "entityKind") ?? text.fail();
      if (!text.symbol("=")) text.fail();
      const value = text.match(/\s*['"]?([\w-]+)['"]?/y)?.[1] ?? text.fail();
      rows = rows.filter((entry) => entry[field] === value);
    } while (text.take("and"));
  }
  if (!text.isDone) text.fail();
  return rows;
}

/** Whose documents are asked for, and the path of the one value when only that is wanted. */
export function readDocumentQuery(queryText: string): { userIds: string[]; path: string[] | undefined } {
  const text = new QueryText(queryText.replace(/^\s*id\s*:/i, ""));
  if (!text.take("given user")) text.fail();
  const userIds = text.list();
  const path = text.match(/\s*\$\.([\w.$-]+)/y)?.[1]?.split(".");
  if (!text.isDone) text.fail();
  return { userIds, path };
}
