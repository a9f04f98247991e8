import type { SecurityOption } from "./PermissionBlock";
import * as blocks from "./securityBlocks";

type PermissionTab = { label: string; option: SecurityOption };

/** The tabs of the page "Security", in their order. */
export const permissionTabs = {
  Groups: { label: "Groups", option: blocks.GroupSecurityBlocks },
  Swimlanes: { label: "Swimlane", option: blocks.SwimlaneSecurityBlocks },
  SwimlaneCreate: { label: "Swimlane post", option: blocks.SwimlanePostSecurityBlocks },
  Navigation: { label: "Navigation", option: blocks.NavigationSecurityBlocks },
  Trackers: { label: "Trackers", option: blocks.TrackerSecurity },
  Droplets: { label: "Droplets", option: blocks.DropletSecurityBlocks },
  DispatchLabels: { label: "Dispatch label", option: blocks.DispatchLabelSecurityBlocks },
  Channels: { label: "Channels", option: blocks.ChannelSecurityBlocks },
  ManagedChannels: { label: "Managed channels", option: blocks.ManagedChannelSecurityBlocks },
  Layouts: { label: "Layouts", option: blocks.LayoutSecurityBlocks },
  WebInvites: { label: "Web invites", option: blocks.InviteSecurityBlocks },
  Programs: { label: "Programs", option: blocks.ProgramSecurityBlocks },
  Scripts: { label: "Scripts", option: blocks.ScriptSecurityBlocks },
  Data: { label: "Data", option: blocks.DataSecurityBlocks },
  Charts: { label: "Charts", option: blocks.ChartSecurityBlocks },
  Notebooks: { label: "Notebooks", option: blocks.NotebookSecurityBlocks },
} satisfies Record<string, PermissionTab>;
