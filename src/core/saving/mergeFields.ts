import { isMissing } from "../support/documents/isMissing";
import { only, realChanges, sameOrderedValue, sameValue } from "../support/documents/recordChanges";
import { merge, type Settle, type Versions } from "./merge";

/** Values by field. */
export type Fields = Readonly<Record<string, unknown>>;

/** Changed fields, and what each held when it was changed. Where nobody knows that, the change holds. */
export type Changes = { changes: Fields; from: Fields };

/** What there is to know about a kind of record to merge two versions of it. */
export type RecordShape = {
  /** Fields that say in another form what a second one says: whose version holds there, holds in both. */
  copies?: Readonly<Record<string, string>>;
  /** Fields that mean something only with one another, by a name for all of them: one version of them holds as a whole. */
  wholes?: Readonly<Record<string, readonly string[]>>;
  /** Brings fields into the form in which they are read. */
  forEditing?: (fields: Fields) => Fields;
  /** Has the versions of a field call the same by one name before they are merged. Of two new ones, it asks which. */
  align?: (field: string, versions: Versions, settle: Settle) => Versions;
};

/** The changed fields with the changes of both. */
export function mergeFields(
  now: object,
  draft: Changes,
  {
    copies = {},
    wholes = {},
    forEditing = (fields) => fields,
    align = (_, versions) => versions,
  }: RecordShape,
  settle: Settle,
): Fields {
  const [changes, from] = [draft.changes, draft.from].map(forEditing) as [Fields, Fields];
  const theirs = now as Fields;
  const merged: Record<string, unknown> = {};
  for (const [name, fields] of Object.entries(wholes)) {
    if (!fields.some((field) => field in changes)) continue;
    const before = { ...theirs, ...from };
    const versions = {
      from: only(before, fields),
      mine: only({ ...before, ...changes }, fields),
      theirs: only(theirs, fields),
    };
    Object.assign(merged, mergeWhole(versions, settle, name));
  }
  for (const [field, mine] of Object.entries(changes)) {
    if (field in copies || field in merged) continue;
    const start = field in from ? from[field] : theirs[field];
    const versions = { from: entered(start), mine: entered(mine), theirs: entered(theirs[field]) };
    const value = merge(align(field, versions, settle), settle, [field]);
    const nothing = mine === "" ? "" : null;
    merged[field] = sameOrderedValue(value, theirs[field]) ? theirs[field] : (value ?? nothing);
  }
  for (const [copy, text] of Object.entries(copies)) {
    if (!(copy in changes)) continue;
    const isMine =
      text in changes ? sameValue(merged[text], changes[text]) : sameValue(theirs[copy], from[copy]);
    merged[copy] = (isMine ? changes : theirs)[copy];
  }
  return merged;
}

/** The changed fields in which the record has the changes already. */
export function fieldsWith(now: object, draft: Changes, shape: RecordShape): string[] {
  const contested = new Set<string | undefined>();
  const whole = mergeFields(now, draft, shape, (part) => {
    contested.add(part.path[0]);
    return part.theirs;
  });
  // A copy follows its text, also when that is somebody else's.
  const wholeOf = (field: string) =>
    Object.entries(shape.wholes ?? {}).find(([, fields]) => fields.includes(field))?.[0];
  const isContested = (field: string) => contested.has(shape.copies?.[field] ?? wholeOf(field) ?? field);
  const isThere = (field: string) => {
    const isMoved = sameValue(draft.changes[field], draft.from[field]);
    // Where only the order was changed, it alone tells. Elsewhere, a server may have one of its own.
    return (isMoved ? sameOrderedValue : sameValue)(whole[field], (now as Fields)[field]);
  };
  return Object.keys(realChanges(draft.from, draft.changes, sameOrderedValue)).filter(
    (field) => !isContested(field) && isThere(field),
  );
}

function mergeWhole(versions: Versions<Fields>, settle: Settle, name: string): unknown {
  const { from, mine, theirs } = versions;
  const isSame = (one: Fields, other: Fields) => Object.keys(realChanges(one, other)).length === 0;
  if (isSame(from, mine)) return theirs;
  return isSame(from, theirs) || isSame(mine, theirs) ? mine : settle({ ...versions, path: [name] });
}

/** Forms write an empty text where the server has nothing. */
const entered = (value: unknown) => (isMissing(value) ? undefined : value);
