/** Listing, creating, changing and deleting the records that admins keep: one set of rules for all kinds. */
import { randomInt, randomUUID } from "node:crypto";
import { type GraphQLOutputType, getNullableType, isObjectType } from "graphql";
import { selectLayouts, selectRecords } from "../queries/recordQueries";
import { Refusal } from "../Refusal";
import type { Org, OrgRecord, RecordKind } from "../records";
import { givenOnly, type Operations } from "./endpoint";

type Changes = { org: string; id: string } & Partial<OrgRecord>;

/** A record's name in the create, update and delete operations, such as "updateTracker". */
const singular: Partial<Record<RecordKind, string>> = {
  exports: "Export",
  groups: "Group",
  integrations: "Integration",
  invites: "Invite",
  jobs: "Job",
  labels: "Label",
  layouts: "Layout",
  managedChannels: "ManagedChannel",
  pages: "Page",
  programKinds: "ProgramKind",
  programs: "Program",
  resources: "Resource",
  schema: "Schema",
  scripts: "Script",
  swimlanes: "Swimlane",
  trackers: "Tracker",
};

/** Some operations answer a record, some the id, some only true. */
function replyAs(type: GraphQLOutputType, id: string) {
  // Removes a non-null wrapper first, so "Boolean!" and "Boolean" are both answered with true.
  // Object types get the result record, and anything else gets the bare id.
  const answer = getNullableType(type);
  if (isObjectType(answer)) return { id, result: true, records: 1 };
  return String(answer) === "Boolean" ? true : id;
}

function find(org: Org, kind: RecordKind, id: string): OrgRecord {
  const record = org.records[kind].find((candidate) => candidate.id === id);
  if (!record) throw new Refusal("This record is gone");
  return record;
}

/**
 * Builds the four operations of one kind from its two names: "trackers" with "Tracker" gives
 * trackers, createTracker, updateTracker and deleteTracker.
 */
function operationsFor(kind: RecordKind, name: string): Operations {
  return {
    [kind]: ({ query }: { query?: string }, { org }) =>
      kind === "layouts"
        ? selectLayouts(query, org.records.layouts)
        : selectRecords(query, org.records[kind]),

    [`create${name}`](args: Partial<OrgRecord> & { org: string }, { org }, { returnType }) {
      const { org: _, ...given } = args;
      const now = new Date().toISOString();
      const id = randomUUID();
      // The upper bound of randomInt is exclusive, so the code runs from 100000 to 999999 and
      // always has six digits. It stands before the given fields, which may replace it.
      const code = kind === "invites" ? { code: String(randomInt(100_000, 1_000_000)) } : {};
      // The order of the fields matters: defaults come first so that given values replace them,
      // while id and both times come last so that no input can set them.
      org.records[kind].push({
        name: `New ${name.toLowerCase()}`,
        handle: "",
        status: "active",
        ...code,
        ...givenOnly(given),
        id,
        createdAt: now,
        updatedAt: now,
      });
      return replyAs(returnType, id);
    },

    [`update${name}`]({ org: _, id, ...changes }: Changes, { org }, { returnType }) {
      const { handle } = changes;
      // A record may keep its own handle, hence the test on the id. An empty handle is not
      // compared, so many records can go without one.
      if (handle && org.records[kind].some((other) => other.id !== id && other.handle === handle)) {
        throw new Refusal(`Another record has the handle "${handle}"`);
      }
      // find is evaluated before anything is assigned, so a missing record is refused. The time
      // comes last and wins over an updatedAt among the changes.
      Object.assign(find(org, kind, id), givenOnly(changes), { updatedAt: new Date().toISOString() });
      return replyAs(returnType, id);
    },

    [`delete${name}`]({ id }: { id: string }, { org }, { returnType }) {
      // find throws for an unknown id, so indexOf cannot give -1 here, which splice would take as
      // the last record.
      org.records[kind].splice(org.records[kind].indexOf(find(org, kind, id)), 1);
      return replyAs(returnType, id);
    },
  };
}

/**
 * Merges the operations of all kinds into one object. A kind gets its operations solely by having
 * an entry in singular.
 */
export const adminRecordOperations: Operations = Object.assign(
  {},
  ...Object.entries(singular).map(([kind, name]) => operationsFor(kind as RecordKind, name)),
);
