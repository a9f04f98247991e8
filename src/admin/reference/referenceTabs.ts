/*
 * Describes the reference dialog's tabs as data: a text, where the records come from and which of
 * them to keep. BuilderHelpDialog makes its tab bar from the order here, and ReferenceList calls
 * `service` and applies `filter`. The two label tabs share a service and divide its records
 * between them.
 */
import { GroupService } from "../../core/entities/GroupService";
import { LabelService } from "../../core/entities/LabelService";
import { ProgramKindService } from "../../core/entities/ProgramKindService";
import { SwimlaneService } from "../../core/entities/SwimlaneService";
import { TrackerAdminModel } from "../../core/entities/TrackerAdminModel";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { EntityKind } from "../../core/support/records/EntityKind";
import type { AdminEntity } from "../frame/AdminEntity";

export type ReferenceTab = {
  id: string;
  text: string;
  /**
   * A function, so that the instance is looked up when a list loads and not when this module is
   * imported.
   */
  service: () => AdminDataService;
  filter?: (record: AdminEntity) => boolean;
};

const isForDispatches = ({ kind }: AdminEntity) => kind === EntityKind.Dispatch;

/** The kinds of records that documents and queries name. */
export const referenceTabs: readonly ReferenceTab[] = [
  { id: "admin.menu.trackers", text: "Trackers", service: () => TrackerAdminModel.Instance },
  { id: "admin.menu.swimlanes", text: "Swimlanes", service: () => SwimlaneService.Instance },
  { id: "admin.menu.groups", text: "Groups", service: () => GroupService.Instance },
  {
    id: "admin.menu.user-labels",
    text: "User labels",
    service: () => LabelService.Instance,
    // The exact opposite of the dispatch tab's filter, so a label stands in one of the two tabs
    // and not in both. One without a kind lands here.
    filter: (label) => !isForDispatches(label),
  },
  {
    id: "admin.menu.dispatch-labels",
    text: "Dispatch labels",
    service: () => LabelService.Instance,
    filter: isForDispatches,
  },
  { id: "reference.program-kinds", text: "Program kinds", service: () => ProgramKindService.Instance },
];
