import { adminGraphql } from "../../core/server/graphql";
import { EntityKind } from "../../core/support/records/EntityKind";
import { GroupLinkService } from "./GroupLinkService";
import type { SecurityOption } from "./PermissionBlock";

/** What groups can be allowed, by kind of entity. */

const links = [GroupLinkService.linksByType] as const;

export const GroupSecurityBlocks: SecurityOption = {
  blocks: [
    {
      list: "groups",
      permission: "group",
      title: "Group visibility (which users can the header group see)",
    },
  ],
  query: adminGraphql(
    `query groupSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      groups(org: $org) { name id }
    }`,
    links,
  ),
};

const swimlaneQuery = adminGraphql(
  `query swimlaneSecurity($org: Uuid!, $ls: [String!]!) {
    ...GroupLinks
    swimlanes(org: $org) { name id }
  }`,
  links,
);

export const SwimlaneSecurityBlocks: SecurityOption = {
  blocks: [{ list: "swimlanes", permission: "swimlane", title: "Swimlanes - subscriptions" }],
  query: swimlaneQuery,
};

export const SwimlanePostSecurityBlocks: SecurityOption = {
  blocks: [{ list: "swimlanes", permission: "swimlane-create", title: "Swimlanes - create dispatches" }],
  query: swimlaneQuery,
};

const layoutSecurityQuery = adminGraphql(
  `query layoutSecurity($org: Uuid!, $ls: [String!]!) {
    ...GroupLinks
    menuLayout: layouts(org: $org, query: "menu") { name id }
    shortcutLayout: layouts(org: $org, query: "shortcut") { name id }
  }`,
  links,
);

export const NavigationSecurityBlocks: SecurityOption = {
  blocks: [
    { list: "menuLayout", permission: "layout", title: "Menu available" },
    { list: "shortcutLayout", permission: "layout", title: "Shortcut available" },
  ],
  query: layoutSecurityQuery,
};

export const TrackerSecurity: SecurityOption = {
  blocks: [{ list: "trackers", permission: "tracker-create", title: "Trackers - create dispatches" }],
  query: adminGraphql(
    `query trackerSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      trackers(org: $org) { name id }
    }`,
    links,
  ),
  title: "Groups that may write entries with it. Who reads them stands under “Edit”.",
};

export const DropletSecurityBlocks: SecurityOption = {
  blocks: [{ list: "droplets", permission: "droplets", title: "Data droplets" }],
  query: adminGraphql(
    `query dropletSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      droplets(org: $org) { name id }
    }`,
    links,
  ),
};

export const DispatchLabelSecurityBlocks: SecurityOption = {
  blocks: [
    {
      list: "labels",
      permission: "label-dispatch",
      title: "Dispatch labels (who can see and add specific labels)",
    },
  ],
  query: adminGraphql(
    `query labelSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      labels(org: $org) { name id kind }
    }`,
    links,
  ),
  filter: ({ kind }) => kind === EntityKind.Dispatch,
};

export const ChannelSecurityBlocks: SecurityOption = {
  blocks: [{ list: "channels", permission: "channel", title: "Channels available to each group" }],
  query: adminGraphql(
    `query channelSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      channels(org: $org) { name id kind }
    }`,
    links,
  ),
  filter: ({ kind }) => kind === "group",
};

export const ManagedChannelSecurityBlocks: SecurityOption = {
  blocks: [{ list: "managedChannels", permission: "managed", title: "Managed channels" }],
  query: adminGraphql(
    `query managedChannelSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      managedChannels(org: $org) { name id }
    }`,
    links,
  ),
};

export const LayoutSecurityBlocks: SecurityOption = {
  blocks: [{ list: "layouts", permission: "layout", title: "Layouts a user can load" }],
  query: adminGraphql(
    `query pageSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      layouts(org: $org, query: "page") { name id }
    }`,
    links,
  ),
};

export const InviteSecurityBlocks: SecurityOption = {
  blocks: [{ list: "invites", permission: "invite", title: "Web invites" }],
  query: adminGraphql(
    `query inviteSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      invites(org: $org) { name id }
    }`,
    links,
  ),
};

export const ProgramSecurityBlocks: SecurityOption = {
  blocks: [{ list: "programKinds", permission: "program-kind", title: "Programs" }],
  query: adminGraphql(
    `query programSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      programKinds(org: $org) { name id }
    }`,
    links,
  ),
};

export const ScriptSecurityBlocks: SecurityOption = {
  blocks: [{ list: "scripts", permission: "script", title: "Script execution permission [grant carefully]" }],
  query: adminGraphql(
    `query scriptSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      scripts(org: $org) { name id status }
    }`,
    links,
  ),
  title: "Groups that may run it",
};

export const DataSecurityBlocks: SecurityOption = {
  blocks: [{ list: "dataLayout", permission: "layout", title: "Data" }],
  query: adminGraphql(
    `query dataSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      dataLayout: layouts(org: $org, query: "data:any,config:any,barcode:any") { name id }
    }`,
    links,
  ),
};

export const ChartSecurityBlocks: SecurityOption = {
  blocks: [{ list: "charts", permission: "layout", title: "Data" }],
  query: adminGraphql(
    `query chartSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      charts: layouts(org: $org, query: "chart") { name id }
    }`,
    links,
  ),
};

export const NotebookSecurityBlocks: SecurityOption = {
  blocks: [{ list: "pages", permission: "wiki", title: "Notebooks" }],
  query: adminGraphql(
    `query notebookSecurity($org: Uuid!, $ls: [String!]!) {
      ...GroupLinks
      pages(org: $org) { name id parent }
    }`,
    links,
  ),
  filter: ({ parent }) => !parent,
};
