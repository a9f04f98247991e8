import { useEffect, useState } from "react";
import { machineFormat } from "../../core/support/dates/dates";
import type { DispatchEditorOptions } from "../../streams/editor/DispatchEditorOptions";
import { DispatchEditor } from "../../ui/embedded";
import type { ContentPlace } from "./ContentPlace";
import type { ContentResult } from "./contentResult";

type ContentFinishProps = {
  place: ContentPlace;
  result: () => ContentResult;
  /** Once the entry is on its way, or not wanted, the task begins anew next time. */
  end: () => void;
  leave: () => void;
};

/** Writes down what was done. A task that was only looked at again leaves at once. */
export default function ContentFinish({ place, result, end, leave }: ContentFinishProps) {
  const isNew = place.status === "new";
  const [opts] = useState(
    (): DispatchEditorOptions => ({
      tracker: place.tracker,
      default: "hidden",
      features: { media: "on" },
      date: place.date && machineFormat(place.date),
      data: result(),
    }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: it ends once
  useEffect(() => {
    if (!isNew) leave();
  }, []);
  const close = () => {
    end();
    leave();
  };
  return isNew && <DispatchEditor open hasResult opts={opts} onSend={end} close={close} />;
}
