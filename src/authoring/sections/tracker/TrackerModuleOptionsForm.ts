import { DispatchSecurity } from "../../../dispatch/record/DispatchSecurity";
import { securityDefaults } from "../../../dispatch/trackers/TrackerOptions";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { condition } from "../condition";
import { table } from "../table";
import { trackers } from "../trackerFields";

const securityLevels = Object.values(DispatchSecurity);
const unlessDisabled = { left: "security.setting", right: ["disabled"], op: "not", action: "disable" };

/** What holds for a tracker's entries as a whole. */
export const TrackerModuleOptionsForm: readonly FieldSpec[] = [
  {
    path: "description",
    resource: "admin.form.descriptionOptional",
    // New ones go where the schema itself has its description.
    conditional: { left: "description", op: "exists" },
  },
  {
    path: "settingsLine1",
    kind: FieldKind.GROUPING,
    resource: "admin.form.settingsLine1",
    opts: [
      choice("showTitle", "admin.form.showTitle", ["yes", "no"], "yes"),
      choice("body", "admin.form.textbody", ["none", "optional", "required"], "optional"),
      choice("fetchData", "admin.form.fetchData", ["yes", "no"], "no"),
      choice(
        "dateConfig",
        "admin.form.dateConfig",
        ["date", "date-time", "date-time-active", "readonly", "choice"],
        "date",
      ),
    ],
  },
  {
    path: "body",
    resource: "admin.form.textbody",
    kind: FieldKind.HELP,
    config: { help: "Members can leave the text out all the same." },
    conditional: { left: "body", right: ["required"] },
  },
  {
    path: "dateConfigDetail",
    kind: FieldKind.CHIPS,
    title: 'Days to choose from ("today", "-1 d", "+2 w")',
    config: { help: "Until members choose one, an entry is of the day where they opened it, usually today." },
    conditional: { left: "dateConfig", right: ["choice"] },
  },
  {
    path: "settingsLine5",
    kind: FieldKind.GROUPING,
    resource: "admin.form.settingsLine5",
    opts: [
      choice("emptyValues", "admin.form.emptyValues", ["show", "hide"], "show"),
      choice(
        "security.setting",
        "admin.form.security.setting",
        [...securityLevels, "disabled"],
        securityDefaults.setting,
      ),
      choice("security.min", "admin.form.security.min", securityLevels, securityDefaults.min, unlessDisabled),
      choice("security.max", "admin.form.security.max", securityLevels, securityDefaults.max, unlessDisabled),
    ],
  },
  {
    path: "security",
    title: "Privacy",
    kind: FieldKind.HELP,
    config: { help: "Members can choose it once one of the three “Security” fields is changed." },
    conditional: { left: "security", op: "empty" },
  },
  {
    path: "settingsLine2",
    kind: FieldKind.GROUPING,
    resource: "admin.form.settingsLine2",
    opts: [
      choice("trackerSelection", "admin.form.stats.trackers", ["linked", "all", "locked", "none"], "all"),
      choice(
        "swimlaneSelection",
        "admin.form.Swimlane",
        ["linked", "selected", "locked", "all", "none"],
        "all",
      ),
      choice(
        "userDirectory",
        "dispatch.menu.users",
        ["hide", "available", "enabled", "dropdown", "rule"],
        "available",
      ),
      choice("requireResponse", "dispatch.menu.response", ["hide", "available", "enabled"], "available"),
    ],
  },
  layoutLine("settingsLine3", "displayLayout", "admin.form.displayLayout.condition"),
  layoutLine("settingsLine3.1", "entryLayout", "admin.form.entryLayout.condition"),
  layoutLine("settingsLine3.2", "welcomeLayout", "admin.form.rewardLayout.condition"),
  {
    path: "settingsLine7",
    kind: FieldKind.GROUPING,
    resource: "admin.form.settingsParticipants",
    opts: [
      choice("participants.setting", "admin.form.participants", ["hide", "available", "rule"], "hide"),
      { ...condition, path: "participants.rule", resource: "admin.form.participant.rule" },
    ],
  },
  {
    path: "settingsLineLinkedDispatch",
    kind: FieldKind.GROUPING,
    resource: "admin.form.linkedDispatch",
    opts: [
      choice("linkedDispatch.action", "admin.form.linkedDispatchAction", ["hide", "open", "edit"], "hide"),
      { path: "linkedDispatch.message", resource: "admin.form.linkedDispatchMessage" },
    ],
  },
  {
    path: "settingsLine4",
    kind: FieldKind.GROUPING,
    resource: "admin.form.settingsLine3",
    opts: [
      { path: "edit.author", resource: "admin.form.authorEdit", kind: FieldKind.BOOLEAN, default: true },
      { path: "edit.user", resource: "admin.form.userEdit", kind: FieldKind.BOOLEAN, default: false },
      choice("toolbar", "admin.form.toolbar", ["show", "media", "hide"], "show"),
    ],
  },
  {
    ...trackers("trackers", "admin.form.trackers"),
    conditional: { left: "trackerSelection", right: ["linked", "locked"] },
  },
  {
    path: "swimlanes",
    resource: "admin.form.swimlanes",
    kind: FieldKind.SWIMLANES,
    config: { mode: "multi", property: "handle" },
    conditional: { left: "swimlaneSelection", right: ["linked", "selected", "locked"] },
  },
  {
    path: "userQuery",
    resource: "admin.form.grid.users",
    conditional: { left: "userDirectory", right: ["dropdown"] },
  },
  {
    ...condition,
    path: "userCondition",
    resource: "admin.form.userCondition",
    conditional: { left: "userDirectory", right: ["rule"] },
  },
  {
    path: "settingsLine6",
    kind: FieldKind.GROUPING,
    resource: "admin.form.settingsLine6",
    opts: [
      choice("requireResponseApply", "dispatch.menu.response", ["confirm", "answer", "response"]),
      {
        path: "requireResponseTracker",
        resource: "admin.form.requireResponseTracker",
        kind: FieldKind.TRACKERS,
        conditional: { left: "requireResponseApply", right: ["response"] },
      },
      {
        path: "swimlaneApply",
        resource: "admin.form.swimlaneApply",
        kind: FieldKind.SWIMLANES,
        config: { property: "handle" },
        conditional: { left: "swimlaneSelection", right: ["selected", "locked"] },
      },
    ],
  },
  {
    path: "groupConfig",
    title: "When a group of metrics is done",
    ...table(["Grouping", "group", { path: "properties", key: "$group" }], ["Condition", "complete"]),
  },
  { path: "metricBorder", title: "Style classes of the table of values" },
];

/** A page that stands in for a part of the tracker's own display. */
function layoutLine(line: string, layout: string, resource: string): FieldSpec {
  return {
    path: line,
    kind: FieldKind.GROUPING,
    resource: "admin.form.settingsLayout",
    opts: [
      {
        path: `${layout}.id`,
        resource: `admin.form.${layout}.id`,
        kind: FieldKind.LAYOUTS,
        config: { query: "form:any", takesPath: true },
      },
      { ...condition, path: `${layout}.condition`, resource },
    ],
  };
}
