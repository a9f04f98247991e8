import { randomBytes, randomInt, randomUUID } from "node:crypto";
import type { OrgRecord } from "./records";

export type KindOfRecord = {
  /** In the names of its operations: "createX" or "addX", "updateX", "deleteX". */
  name: string;
  /** What the server gives to a new record. */
  fresh?: () => Partial<OrgRecord>;
  /** Of records that belong to another one: how lists name that one, and the field that keeps its id. */
  owner?: { kind: "droplets" | "layouts" | "resources" | "scripts"; argument: string; field: string };
};

/**
 * The records that admins list, create, change and delete. Each key is the query field that lists them.
 * Their fields stand in the contract alone: what an operation takes there is kept, and answered.
 */
const kinds = {
  apiKeys: {
    name: "ApiKey",
    fresh: () => ({
      apiKey: randomBytes(12).toString("hex"),
      apiSecret: randomBytes(24).toString("base64url"),
      entityType: "org",
    }),
  },
  dropletEntries: {
    name: "DataDropletEntry",
    owner: { kind: "droplets", argument: "droplet", field: "dataDropletId" },
  },
  droplets: { name: "DataDroplet", fresh: () => ({ name: "New droplet" }) },
  exports: { name: "Export", fresh: () => ({ name: "New calendar" }) },
  groups: { name: "Group", fresh: () => ({ name: "New group" }) },
  integrations: { name: "Integration" },
  invites: {
    name: "Invite",
    fresh: () => ({ name: "New invite", code: String(randomInt(100_000, 1_000_000)), action: "join" }),
  },
  jobs: { name: "Job", fresh: () => ({ name: "New task", kind: "script", timezone: "Europe/Berlin" }) },
  labels: { name: "Label", fresh: () => ({ name: "New label" }) },
  layoutHistory: {
    name: "LayoutRevision",
    owner: { kind: "layouts", argument: "layoutId", field: "layoutId" },
  },
  layouts: { name: "Layout", fresh: () => ({ name: "New layout", location: "any", order: 10 }) },
  managedChannels: { name: "ManagedChannel", fresh: () => ({ name: "New channel" }) },
  notificationConditions: { name: "Condition" },
  notifications: { name: "Notification" },
  pages: { name: "Page", fresh: () => ({ name: "New page", parent: null, display: "" }) },
  programKinds: {
    name: "ProgramKind",
    fresh: () => ({ name: "New program", document: "{}", catalogRules: "{}" }),
  },
  programs: {
    name: "Program",
    fresh: () => ({ name: "New run", document: "{}", mode: "fixed" }),
  },
  resourceAvailability: {
    name: "ResourceAvailability",
    owner: { kind: "resources", argument: "id", field: "resourceId" },
  },
  resources: { name: "Resource", fresh: () => ({ name: "New resource", algorithm: "roundrobin" }) },
  rules: { name: "Rule", fresh: () => ({ name: "New rule", triggerAction: "none", body: "{}" }) },
  schema: {
    name: "Schema",
    fresh: () => ({ name: "New schema", access: "private", revision: 0, text: "{}" }),
  },
  scriptResults: {
    name: "ScriptResult",
    owner: { kind: "scripts", argument: "scriptId", field: "scriptId" },
  },
  scripts: {
    name: "Script",
    fresh: () => ({ name: "New script", kind: "lua", trigger: "manual", body: "" }),
  },
  swimlanes: {
    name: "Swimlane",
    fresh: () => ({ name: "New swimlane", share: "private", config: "{}" }),
  },
  trackers: {
    name: "Tracker",
    fresh: () => ({ name: "New tracker", share: "private", schemaText: "{}", config: "{}" }),
  },
  triggers: { name: "Trigger", fresh: () => ({ status: "retired" }) },
} satisfies Record<string, KindOfRecord>;

export type RecordKind = keyof typeof kinds;

export const recordKinds: Record<RecordKind, KindOfRecord> = kinds;

/** A record that nobody has filled in yet. */
export function newRecordOf(kind: RecordKind, given: Partial<OrgRecord>): OrgRecord {
  const now = new Date().toISOString();
  return {
    name: "",
    handle: "",
    status: "active",
    ...recordKinds[kind].fresh?.(),
    ...given,
    id: randomUUID(),
    createdAt: now,
    updatedAt: now,
  };
}
