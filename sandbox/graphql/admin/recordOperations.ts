/** Listing, creating, changing and deleting the records that admins keep: one set of rules for all kinds. */
import { type GraphQLOutputType, getNullableType, isObjectType } from "graphql";
import { catchUp } from "../../dueRuns";
import { selectLayouts, selectRecords } from "../../queries/recordQueries";
import { Refusal } from "../../Refusal";
import { type KindOfRecord, newRecordOf, type RecordKind, recordKinds } from "../../recordKinds";
import type { Org, OrgRecord } from "../../records";
import { givenOnly, type Operations } from "../endpoint";
import { additions, consequences } from "./consequences";

/**
 * The arguments of an update: id picks the record, and what remains besides org is written to it.
 */
type Changes = { org: string; id: string } & Partial<OrgRecord>;
type Selection = { query?: string; id?: string } & Record<string, unknown>;

/** Some operations answer a record, some the id, some only true. */
function replyAs(type: GraphQLOutputType, id: string) {
  // Strips the outer non-null mark, so "Boolean!" and "Boolean" are answered alike. An object type
  // gets the id with a count, and other types get the bare id.
  const answer = getNullableType(type);
  if (isObjectType(answer)) return { id, result: true, records: 1 };
  return String(answer) === "Boolean" ? true : id;
}

/**
 * Either returns the stored record itself, not a copy, or throws. Many operations use it just to
 * make sure that an id exists in this org.
 */
export function find(org: Org, kind: RecordKind, id: unknown): OrgRecord {
  const record = org.records[kind].find((candidate) => candidate.id === id);
  if (!record) throw new Refusal("This record is gone");
  return record;
}

/** A page of what only grows, such as revisions and the runs of a script. */
export function newestFirst(records: OrgRecord[], first = 100) {
  // New entries are expected at the end. toReversed makes a copy, so the stored order stays as it
  // is.
  const entries = records.toReversed().slice(0, first);
  // The count is that of the page: 150 records with first = 100 give 100 and a next page.
  const pageInfo = {
    count: entries.length,
    hasNextPage: entries.length < records.length,
    hasPriorPage: false,
  };
  return { entries, pageInfo, elapsedTime: 0 };
}

/** Nothing belongs to a deleted record any more, or points to it. */
function forget(org: Org, id: string): void {
  org.links = org.links.filter(({ entityId, groupId }) => entityId !== id && groupId !== id);
  org.cohorts = org.cohorts.filter(({ programId }) => programId !== id);
  org.enrolments = org.enrolments.filter(({ programId }) => programId !== id);
  for (const [kind, { owner }] of Object.entries(recordKinds) as [RecordKind, KindOfRecord][]) {
    // Records whose owner was deleted go as well, whatever their kind.
    if (owner) org.records[kind] = org.records[kind].filter((record) => record[owner.field] !== id);
  }
  // The id may be of any kind; deleting one that is not in a set does nothing.
  for (const { groups, labels } of org.members.values()) {
    groups.delete(id);
    labels.delete(id);
  }
}

function operationsFor(kind: RecordKind): Operations {
  const { name, owner } = recordKinds[kind];

  /** Some operations name the owner by another word than the field that keeps it. */
  function withOwner(args: Selection, org: Org): Selection {
    if (!owner) return args;
    // Takes the owner from the argument's name, or from the field's name if that is missing. The
    // result carries the id under the field's name, and find refuses an owner that doesn't exist.
    const { [owner.argument]: named = args[owner.field], ...others } = args;
    return { ...others, [owner.field]: find(org, owner.kind, named).id };
  }

  const create: Operations[string] = ({ org: _, ...args }: Selection & { org: string }, caller, info) => {
    const record = newRecordOf(kind, givenOnly(withOwner(args, caller.org)));
    caller.org.records[kind].push(record);
    // Gets the stored object, so what a consequence sets, such as a first revision, is kept.
    consequences[kind]?.(record, caller);
    return replyAs(info.returnType, record.id);
  };

  function select(args: Selection, records: OrgRecord[]): OrgRecord[] {
    // Kinds with an owner are listed by that owner alone; id and query play no part for them.
    if (owner) return records.filter((record) => record[owner.field] === args[owner.argument]);
    if (args.id) return records.filter(({ id }) => id === args.id);
    return kind === "layouts" ? selectLayouts(args.query, records) : selectRecords(args.query, records);
  }

  return {
    [kind](args: Selection, caller) {
      // Runs before the records are read, so that the list shows the state after it.
      if (kind === "jobs" || kind === "triggers") catchUp(caller.org);
      const add = additions[kind];
      const records = select(args, caller.org.records[kind]);
      // The additions go into copies, so worked-out values never reach the stored records.
      return add ? records.map((record) => ({ ...record, ...add(record, caller) })) : records;
    },

    // The contract has one of the two.
    [`create${name}`]: create,
    [`add${name}`]: create,

    [`update${name}`]({ org: _, id, ...changes }: Changes, caller, { returnType }) {
      const { org } = caller;
      const { handle } = changes;
      // The record itself is left out of the comparison, so an update may send its unchanged
      // handle. This stands before the assignment, and a refusal changes nothing.
      if (handle && org.records[kind].some((other) => other.id !== id && other.handle === handle)) {
        throw new Refusal(`Another record has the handle "${handle}"`);
      }
      const record = find(org, kind, id);
      Object.assign(record, givenOnly(changes), { updatedAt: new Date().toISOString() });
      consequences[kind]?.(record, caller);
      return replyAs(returnType, id);
    },

    [`delete${name}`]({ id }: { id: string }, { org }, { returnType }) {
      // find throws for an unknown id; without that, indexOf would give -1 and splice would remove
      // the last record.
      org.records[kind].splice(org.records[kind].indexOf(find(org, kind, id)), 1);
      forget(org, id);
      return replyAs(returnType, id);
    },
  };
}

/**
 * Merges the operations of each kind into one object. Their names must differ between kinds, since
 * a later one would replace an earlier one.
 */
export const recordOperations: Operations = Object.assign(
  {},
  ...(Object.keys(recordKinds) as RecordKind[]).map(operationsFor),
);
