import { graphql, type ResultOf } from "./graphql";

/** Everything that the client knows about one org for one person, in one question. */
export const orgSessionDocument = graphql(`
  query userSessionQuery($org: Uuid!, $menu: String!, $shortcut: String!, $userId: Uuid!) {
    org: orgs(id: $org) {
      name
      displayName
      id
      brand
      color
      role
      primaryColor
      secondaryColor
      actionColor
      headerColor
      navColor
      fontColor
      imageColor
      title
      externalStatus
      externalId
      options
    }
    swimlanes(org: $org) {
      id
      name
      status
      icon
      color
      handle
    }
    swimlanesForPost(org: $org) {
      id
      name
      status
      icon
      color
      handle
    }
    trackers(org: $org) {
      id
      name
      displayName
      handle
      icon
      color
    }
    labels(org: $org, userId: $userId) {
      id
      name
      color
      description
      handle
    }
    trackerLinks: links(org: $org, entity: "tracker-create") {
      entity
      entityId
      name
    }
    swimlaneLinks: links(org: $org, entity: "swimlane-create") {
      entity
      entityId
      name
    }
    menu: layouts(org: $org, query: $menu) {
      id
      name
      location
      kind
      document
      order
      handle
    }
    shortcut: layouts(org: $org, query: $shortcut) {
      id
      name
      location
      kind
      document
      order
      handle
    }
    userDispatchLabels(org: $org) {
      name
      color
      description
      id
    }
    programs(org: $org, query: "") {
      id
      programKind
      programGroup
      baseHandle
      baseDocument
      status
      name
      handle
      startDate
      duration
      baseName
      priority
      cohortName
      cohortId
      mode
    }
    groupsByUserId(org: $org, id: $userId) {
      id
      handle
      name
    }
  }
`);

type Whole = ResultOf<typeof orgSessionDocument>;
type Entry<Field extends keyof Whole> = NonNullable<Whole[Field]>[number];

/** The current org's session record. A field is absent when the server had nothing to say about it. */
export type OrgSessionData = Partial<Whole>;
export type OrgRecord = Partial<Entry<"org">>;
export type OrgLayoutRecord = Entry<"menu">;
export type ProgramSummary = Entry<"programs">;
