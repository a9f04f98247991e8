import { useEffect, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { machineFormat } from "../../core/support/dates";
import { mergeDeep } from "../../core/support/mergeDeep";
import type { DispatchEditorOptions } from "../../streams/editor/DispatchEditorOptions";
import type { Stopwatch } from "../../ui/components/Stopwatch";
import { DispatchEditor } from "../../ui/embedded";
import type { ContentPlace } from "./ContentPlace";
import type { ContentRun } from "./contentRun";

type ContentFinishProps = {
  place: ContentPlace;
  run: ContentRun;
  /** Of the task that was opened, whatever was chosen in it. */
  values?: Record<string, unknown>;
  clock: Stopwatch;
  close: () => void;
};

/** Writes down what was done. A task that was only looked at again leaves at once. */
export default function ContentFinish({ place, run, values = {}, clock, close }: ContentFinishProps) {
  const isNew = place.status === "new";
  const [opts] = useState((): DispatchEditorOptions => {
    clock.stop();
    const record = {
      contentId: place.id,
      contentSchema: run.schema,
      contentHandle: place.handle,
      contentStep: run.step,
      contentTracker: place.tracker,
      contentProgram: place.program,
      contentTitle: run.title,
      selected: run.selected,
      seconds: clock.asSeconds() ?? 0,
    };
    return {
      tracker: place.tracker,
      default: "hidden",
      features: { media: "on" },
      date: place.date && machineFormat(place.date),
      data: mergeDeep(mergeDeep(run.extra ?? {}, values), record),
    };
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it ends once
  useEffect(() => {
    NativeBridge.insomnia(false);
    if (!isNew) close();
  }, []);
  return isNew && <DispatchEditor open opts={opts} close={close} />;
}
