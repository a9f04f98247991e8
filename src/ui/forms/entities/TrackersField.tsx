/*
 * Offers the trackers that the watcher reports, for several or for one, as `config.mode` says.
 * Until the first report the selects get undefined, which differs from an empty list.
 */
import { useState } from "react";
import TrackerListWatcher from "../../../core/entities/TrackerListWatcher";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect, { type Entity } from "./EntitySelect";

export default function TrackersField(props: FieldWidgetProps) {
  const [trackers, setTrackers] = useState<Entity[]>();
  return (
    <TrackerListWatcher admin onResult={setTrackers}>
      {props.config?.mode === "multi" ? (
        <EntityMultiSelect {...props} entities={trackers} />
      ) : (
        <EntitySelect {...props} entities={trackers} canBeUnset />
      )}
    </TrackerListWatcher>
  );
}
