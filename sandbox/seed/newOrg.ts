/*
 * Builds an organisation from a name and optional details, filling the rest with defaults and one
 * empty list for each record kind.
 */
import { randomUUID } from "node:crypto";
import { DispatchStore } from "../DispatchStore";
import { type RecordKind, recordKinds } from "../recordKinds";
import type { Org, OrgRecord } from "../records";

/** An organisation in which nothing has happened yet. */
export function newOrg(details: Partial<Org> & { name: string }): Org {
  // Settled before the literal because color and headerColor follow it unless the details name
  // them too.
  const primaryColor = details.primaryColor ?? "#555555";
  // Details are spread last, so they win over the defaults, even where a value is an explicit
  // undefined.
  return {
    id: randomUUID(),
    displayName: details.name,
    brand: "carvoni",
    color: primaryColor,
    primaryColor,
    secondaryColor: "#888888",
    headerColor: primaryColor,
    navColor: "#666666",
    actionColor: "primary",
    fontColor: "primary",
    imageColor: "white",
    parentId: null,
    options: "{}",
    members: new Map(),
    records: Object.fromEntries(Object.keys(recordKinds).map((kind) => [kind, []])) as unknown as Record<
      RecordKind,
      OrgRecord[]
    >,
    links: [],
    dispatches: new DispatchStore([]),
    enrolments: [],
    cohorts: [],
    tickets: [],
    inbox: [],
    follows: new Map(),
    contacts: new Map(),
    documents: new Map(),
    settings: new Map(),
    attachmentLinks: [],
    revisions: new Map(),
    ...details,
  };
}
