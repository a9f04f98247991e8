/** What answers look like, whichever operation gives them: how JSON and dates are written, which rows a list has. */
import {
  defaultFieldResolver,
  type GraphQLField,
  type GraphQLResolveInfo,
  type GraphQLSchema,
  isListType,
  isObjectType,
} from "graphql";
import { storedDocument, storedValues } from "../storedJson";
import { traits } from "../traits";

type Shape = (value: unknown, source: Record<string, unknown>) => unknown;

const onText =
  (shape: (text: string) => string): Shape =>
  (value) =>
    typeof value === "string" ? shape(value) : value;

export function dateText(text: string): string {
  const time = Date.parse(text);
  if (Number.isNaN(time)) return text;
  const written = traits.has("offset")
    ? new Date(time + 7_200_000).toISOString().replace("Z", "+02:00")
    : text;
  return traits.has("seconds") ? written.replace(/\.\d+/, "") : written;
}

const dates = onText(dateText);
const document = onText(storedDocument);
const values = onText(storedValues);
const result: Shape = (value, { id }) => (traits.has("silent") && value === true && id ? null : value);

const text: Shape = (value) => (traits.has("unset") && value === "" ? null : value);

const list = (value: unknown) =>
  traits.has("plain") && Array.isArray(value) && value.length === 0 ? null : value;

function shapeOf({ name, type, description }: GraphQLField<unknown, unknown>): Shape | undefined {
  if (isListType(type)) return list;
  const kind = String(type).replace("!", "");
  if (kind === "DateTime" || (kind === "String" && /[a-z]At$/.test(name))) return dates;
  if (kind === "String" && description?.includes("JSON")) {
    return name === "data" || name === "payload" ? values : document;
  }
  if (kind === "String" && !/Cursor$|^(body|text)$/.test(name)) return text;
  return kind === "Boolean" && name === "result" ? result : undefined;
}

export function shapeAnswers(schema: GraphQLSchema): void {
  const roots: unknown[] = [schema.getQueryType(), schema.getMutationType()];
  for (const type of Object.values(schema.getTypeMap())) {
    if (!isObjectType(type) || roots.includes(type)) continue;
    for (const field of Object.values(type.getFields())) {
      const shape = shapeOf(field);
      if (!shape) continue;
      field.resolve = (source, args, caller, info) =>
        shape(defaultFieldResolver(source, args, caller, info), source as Record<string, unknown>);
    }
  }
}

/** The client counts on the order of these. */
const ordered = /^(orgs|layouts|dispatches|users|packets|programQuery|layoutHistory|scriptResults)$/;

function isNew(row: unknown): boolean {
  const age = Date.now() - Date.parse((row as { createdAt?: string } | null)?.createdAt ?? "");
  return age >= 0 && age < 1500;
}

/** The answer of a query whose text may name one record, which is found at once. */
export function shapeList(
  field: string,
  { query = "" }: { query?: string | null },
  answer: unknown,
): unknown {
  // Every array has a function of that name.
  const isPage =
    typeof answer === "object" && answer !== null && !Array.isArray(answer) && "entries" in answer;
  const found = isPage ? answer.entries : answer;
  if (!Array.isArray(found)) return answer;
  let rows = found;
  if (traits.has("late") && !/^id:|given dispatch/.test(query ?? ""))
    rows = rows.filter((row) => !isNew(row));
  if (traits.has("reversed") && !ordered.test(field)) rows = rows.toReversed();
  return isPage ? { ...answer, entries: rows } : list(rows);
}

/** Whether a PIN was sent, and which id a new record has, the client reads; of other plain answers it reads nothing. */
export function shapeReply(field: string, answer: unknown): unknown {
  const isUnread = answer === true ? field !== "sendPinCode" : /^update/.test(field);
  return traits.has("plain") && isUnread && typeof answer !== "object" ? null : answer;
}

/** Of these the client sends what somebody changed, of all others the whole record. */
const sentInParts = /^update(Profile|Member)$/;

export function shapeChange<Given extends object>(
  given: Given,
  { fieldName, fieldNodes }: GraphQLResolveInfo,
): Given {
  const isWhole = traits.has("whole") && /^(update|applyCondition$)/.test(fieldName);
  if (!isWhole || sentInParts.test(fieldName)) return given;
  const named = fieldNodes.flatMap((node) => node.arguments ?? []);
  return { ...Object.fromEntries(named.map(({ name }) => [name.value, null])), ...given };
}

/** What arrives with a request. */
export function shapeValue(value: unknown): unknown {
  if (!traits.has("trimmed")) return value;
  if (typeof value === "string") return value.trim();
  if (Array.isArray(value)) return value.map(shapeValue);
  if (typeof value !== "object" || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([name, inner]) => [name, shapeValue(inner)]));
}
