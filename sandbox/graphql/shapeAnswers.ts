/** What answers look like, whichever operation gives them: how JSON and dates are written, which rows a list has. */
import {
  defaultFieldResolver,
  type GraphQLField,
  type GraphQLResolveInfo,
  type GraphQLSchema,
  isListType,
  isObjectType,
} from "graphql";
import { lagOf } from "../EarlierStates";
import { Refusal } from "../Refusal";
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
/** An answer that brings more than its id says so. */
const result: Shape = (value, { id, payload }) =>
  traits.has("silent") && value === true && id && !payload ? null : value;

const text: Shape = (value) => (traits.has("unset") && value === "" ? null : value);

const list = (value: unknown) =>
  traits.has("plain") && Array.isArray(value) && value.length === 0 ? null : value;

const files = (value: unknown) =>
  list(traits.has("reversed") && Array.isArray(value) ? value.toReversed() : value);

const hasNextPage: Shape = (value, { isShort }) =>
  traits.has("unsaid") && !(value && isShort) ? null : value;

function shapeOf({ name, type, description }: GraphQLField<unknown, unknown>): Shape | undefined {
  if (isListType(type)) return name === "attachments" ? files : list;
  if (name === "hasNextPage") return hasNextPage;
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

type Page = { entries: unknown[] };
type Question = { query?: string | null; id?: string | null };

/** Every array has a function of that name. */
const isPage = (answer: unknown): answer is Page =>
  typeof answer === "object" && answer !== null && !Array.isArray(answer) && "entries" in answer;

const withRows = (answer: unknown, rows: unknown[]) => (isPage(answer) ? { ...answer, entries: rows } : rows);

/** A record that the question names is there at once. */
const namesRecord = (field: string, { query, id }: Question) =>
  /^id:|given dispatch/.test(query ?? "") ||
  field === "findUserById" ||
  (id && /^(orgs|pages|apiKeys)$/.test(field));

/** What is true by now, or what the platform's lists hold of it. */
function rowsOf(answer: unknown, askLists: () => unknown): unknown {
  try {
    return askLists();
  } catch (error) {
    // They don't know yet whom or what the question is about.
    if (error instanceof Refusal) return withRows(answer, []);
    throw error;
  }
}

export function shapeList(
  field: string,
  question: Question,
  answer: unknown,
  askLists: (lag: number) => unknown,
): unknown {
  if (!Array.isArray(answer) && !isPage(answer)) return answer;
  const isLate = traits.has("late") && !namesRecord(field, question);
  const held = isLate ? rowsOf(answer, () => askLists(lagOf(field, question.query))) : answer;
  const rows = isPage(held) ? held.entries : (held as unknown[]);
  const shown = traits.has("reversed") && !ordered.test(field) ? rows.toReversed() : rows;
  return isPage(held) ? withRows(held, shown) : list(shown);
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
