import type { TextId } from "../../../locales/TextId";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";

const sounds = [
  ["gong", "Gong"],
  ["timerComplete", "Timer complete"],
  ["timerEnding", "Timer ending"],
  ["timerEnds", "Timer ends"],
  ["timerMin", "Timer minute"],
  ["click", "Click"],
  ["start", "Start"],
  ["none", "None"],
];

const sound = (path: string, resource: TextId, shown: string): FieldSpec => ({
  path,
  resource,
  kind: FieldKind.DROPDOWN,
  opts: sounds,
  default: shown,
});

/** How a timed task runs. What is shown for an empty field is what its timer then does. */
export const timedTaskFields: readonly FieldSpec[] = [
  {
    path: "timeInfo1",
    resource: "admin.form.maintenance.timeInfo1",
    kind: FieldKind.GROUPING,
    opts: [
      { path: "time.prep", resource: "admin.form.time.prep", default: 3 },
      { path: "time.duration", resource: "admin.form.time", default: 5 },
      choice("time.countUnit", "admin.form.time.countUnit", ["minutes", "seconds"], "minutes"),
      { path: "time.rest", resource: "admin.form.time.rest", default: 0 },
    ],
  },
  {
    path: "timeInfo3",
    resource: "admin.form.maintenance.timeInfo1",
    kind: FieldKind.GROUPING,
    opts: [
      { path: "time.cycles", resource: "admin.form.time.cycles", default: 1 },
      { path: "time.cycleLabel", resource: "admin.form.time.cycleLabel", default: "Cycle" },
      { path: "time.checkpoint", resource: "admin.form.time.checkpoint", default: 0 },
      {
        path: "time.editable",
        resource: "admin.form.time.editable",
        kind: FieldKind.BOOLEAN,
        default: false,
      },
    ],
  },
  {
    path: "timeInfo2",
    resource: "admin.form.maintenance.timeInfo2",
    kind: FieldKind.GROUPING,
    opts: [
      sound("time.soundStart", "admin.form.time.soundStart", "start"),
      sound("time.soundSet", "admin.form.time.soundSet", "timerEnds"),
      sound("time.soundFinal", "admin.form.time.soundFinal", "timerComplete"),
      sound("time.soundCheckpoint", "admin.form.time.soundCheckpoint", "timerMin"),
      sound("time.soundCountdown", "admin.form.time.soundCountdown", "timerEnding"),
    ],
  },
];
