import { type ComponentType, lazy } from "react";
import { LayoutPage, ProgramHistory } from "../../ui/embedded";
import ScrollArea from "../../ui/layout/ScrollArea";
import { retriable } from "../../ui/loading/retriable";
import type { TabContentProps } from "./TabContentProps";

export type ProfileTabKind =
  | "program"
  | "admin-programs"
  | "programs"
  | "admin-labels"
  | "devices"
  | "program-photos"
  | "statistics"
  | "layout"
  | "activity"
  | "dispatches"
  | "attributes"
  | "groups"
  | "edit"
  | "labels"
  | "self"
  | "admin"
  | "dispatch-properties"
  | "program-tickets";

// Each kind has options of its own.
// biome-ignore lint/suspicious/noExplicitAny: see above
type TabContent = ComponentType<TabContentProps<any>>;

/** What profile tabs can hold. Who sees a tab is for the org to say. */
export const profileTabKinds: Record<ProfileTabKind, TabContent> = {
  activity: ({ margin }) => <ScrollArea margin={margin}>TabActivity</ScrollArea>,
  admin: lazy(retriable(() => import("./AdminTab"))),
  "admin-labels": lazy(retriable(() => import("./AdminLabelsTab"))),
  "admin-programs": lazy(retriable(() => import("./AdminProgramsTab"))),
  attributes: lazy(retriable(() => import("./AttributesTab"))),
  devices: lazy(retriable(() => import("./DevicesTab"))),
  "dispatch-properties": lazy(retriable(() => import("../../dispatch/profile/DispatchPropertiesTab"))),
  dispatches: lazy(retriable(() => import("../../streams/profile/DispatchesTab"))),
  edit: lazy(retriable(() => import("./EditTab"))),
  groups: lazy(retriable(() => import("./GroupsTab"))),
  labels: lazy(retriable(() => import("./LabelsTab"))),
  layout: ({ margin, id, options }) =>
    options.layoutId ? (
      <ScrollArea margin={margin}>
        <LayoutPage id={options.layoutId} context={id} scroll={false} />
      </ScrollArea>
    ) : null,
  program: lazy(retriable(() => import("../../programs/profile/ProgramTab"))),
  "program-photos": lazy(retriable(() => import("../../programs/profile/ProgramPhotosOfUserTab"))),
  "program-tickets": lazy(retriable(() => import("./ProgramTicketsTab"))),
  programs: ({ margin, id }) => (
    <ScrollArea margin={margin}>
      <ProgramHistory userId={id} asDialog />
    </ScrollArea>
  ),
  self: lazy(retriable(() => import("./SelfTab"))),
  statistics: lazy(retriable(() => import("./StatisticsTab"))),
};
