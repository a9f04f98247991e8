/** Other legitimate platforms, by the words of the environment variable TRAITS. */
import type { GraphQLScalarType, GraphQLSchema } from "graphql";

const words = new Map(
  (process.env.TRAITS ?? "")
    .split(",")
    .filter(Boolean)
    .map((word) => {
      const [name, value = "1"] = word.split("=");
      return [name!, value] as const;
    }),
);
export const has = (name: string) => words.has(name);
export const settingOf = (name: string) => words.get(name) ?? "";

function byValue(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(byValue);
  if (!value || typeof value !== "object") return value;
  return Object.fromEntries(
    Object.entries(value)
      .filter(([, inner]) => inner !== null || !has("jsonnull"))
      .sort(([one], [other]) => one.length - other.length || (one < other ? -1 : 1))
      .map(([key, inner]) => [key, byValue(inner)]),
  );
}
function spaced(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(spaced).join(", ")}]`;
  if (value && typeof value === "object")
    return `{${Object.entries(value)
      .map(([key, inner]) => `${JSON.stringify(key)}: ${spaced(inner)}`)
      .join(", ")}}`;
  return JSON.stringify(value);
}
export function storedJson(text: string): string {
  if (!/^\s*[[{]/.test(text)) return text;
  try {
    return spaced(byValue(JSON.parse(text)));
  } catch {
    return text;
  }
}

/** What arrives. */
export function arriving(value: unknown): unknown {
  if (typeof value === "string") {
    if (has("trim") && !/^\s*[[{]/.test(value)) return value.trim();
    return value;
  }
  if (Array.isArray(value)) return value.map(arriving);
  if (value && typeof value === "object")
    return Object.fromEntries(Object.entries(value).map(([k, v]) => [k, arriving(v)]));
  return value;
}

export function dateText(value: unknown): unknown {
  if (typeof value !== "string" || !has("dates") || !/^\d{4}-\d\d-\d\dT/.test(value)) return value;
  const time = new Date(value);
  if (Number.isNaN(time.getTime())) return value;
  const iso = time.toISOString();
  switch (settingOf("dates")) {
    case "seconds":
      return iso.replace(/\.\d+Z/, "Z");
    case "micro":
      return iso.replace("Z", "123Z");
    case "zero":
      return iso.replace("Z", "+00:00");
    case "offset":
      return new Date(time.getTime() + 7_200_000).toISOString().replace("Z", "+02:00");
  }
  return value;
}

/** What goes out: all leaf values of an answer. */
export function leaving(value: unknown, key = ""): unknown {
  if (typeof value === "string") {
    if (/(At|Write|Read|Latest)$/.test(key)) return dateText(value);
    if (value === "" && has("emptynull") && !/cursor/i.test(key)) return null;
    return has("json") && key !== "text" && key !== "name" ? storedJson(value) : value;
  }
  if (Array.isArray(value)) {
    if (value.length === 0 && has("listnull") && key !== "entries") return null;
    return value.map((inner) => leaving(inner));
  }
  if (value && typeof value === "object") {
    const record = value as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries(record).map(([k, v]) => {
        if (
          k === "result" &&
          v === true &&
          has("resultnull") &&
          !("token" in record) &&
          !("hash" in record) &&
          !("updatedAt" in record)
        )
          return [k, null];
        if (k === "error" && v == null && has("errorempty")) return [k, ""];
        return [k, leaving(v, k)];
      }),
    );
  }
  return value;
}

export function setScalars(schema: GraphQLSchema): void {
  const scalar = schema.getType("DateTime") as GraphQLScalarType | undefined;
  if (scalar && has("dates")) scalar.serialize = dateText;
  const uuid = schema.getType("Uuid") as GraphQLScalarType | undefined;
  void uuid;
}

const ordered = new Set([
  "orgs",
  "layouts",
  "dispatches",
  "users",
  "packets",
  "programQuery",
  "layoutHistory",
  "scriptResults",
]);
const isNew = (row: unknown) => {
  const { createdAt } = (row ?? {}) as { createdAt?: string };
  return (
    typeof createdAt === "string" &&
    Date.now() - Date.parse(createdAt) < Number(settingOf("late") === "1" ? 800 : settingOf("late")) &&
    Date.parse(createdAt) <= Date.now()
  );
};

/** Lists of queries. */
export function listed(field: string, args: { query?: string; id?: string }, answer: unknown): unknown {
  const isSingle = /^id:|given dispatch/.test(args.query ?? "") || Boolean(args.id && !/list/i.test(field));
  const rows = (list: unknown[]) => {
    let result = list;
    if (has("late") && !(isSingle && !has("lateid"))) result = result.filter((row) => !isNew(row));
    if (has("order") && !ordered.has(field)) result = result.toReversed();
    return result;
  };
  if (Array.isArray(answer)) return rows(answer);
  const page = answer as { entries?: unknown[] } | null;
  if (page && typeof page === "object" && Array.isArray(page.entries))
    return { ...page, entries: rows(page.entries) };
  return answer;
}

export const pageSize = (first: number) =>
  has("pages") ? Math.min(first, Number(settingOf("pages")) > 1 ? Number(settingOf("pages")) : 7) : first;

/** Live frames: twice, late, reordered. */
export function deliver(text: string, send: (text: string) => void): void {
  if (has("dates")) text = text.replace(/"timestamp":"([^"]+)"/, (_, at) => `"timestamp":"${dateText(at)}"`);
  if (has("json")) {
    const frame = JSON.parse(text);
    if (typeof frame.payload?.data === "string") {
      frame.payload.data = storedJson(frame.payload.data);
      text = JSON.stringify(frame);
    }
  }
  if (!has("frames")) {
    send(text);
    return;
  }
  const kind = settingOf("frames");
  if (kind === "twice") {
    send(text);
    setTimeout(() => send(text), 300);
    return;
  }
  if (kind === "late") {
    setTimeout(() => send(text), 2500);
    return;
  }
  // Mixed: at random late and twice, hence out of order.
  setTimeout(() => send(text), Math.random() * 1500);
  if (Math.random() < 0.5) setTimeout(() => send(text), 500 + Math.random() * 1500);
}

/** Changes that a queue makes a moment after the answer. */
export function later(
  field: string,
  type: string,
  id: unknown,
  act: () => unknown,
): { reply: unknown } | undefined {
  if (
    !has("lag") ||
    !/^(update|delete)[A-Z]/.test(field) ||
    /Setting|Profile|Image|Attachment|LastRead|DataStore/.test(field)
  )
    return undefined;
  setTimeout(
    () => {
      try {
        act();
      } catch (error) {
        console.log("LATE REFUSAL", field, String(error));
      }
    },
    settingOf("lag") === "1" ? 800 : Number(settingOf("lag")),
  );
  return {
    reply: type === "Boolean" ? true : /^(Uuid|String)$/.test(type) ? id : { id, result: true, records: 1 },
  };
}
