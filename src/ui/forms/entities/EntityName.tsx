/*
 * Shows stored references as the names of their records. `display` picks the service, whose full
 * list is watched, and each stored value is looked up there by the configured member. Until the
 * list arrives a loading text stands in; if it fails to load, the stored values themselves are
 * shown.
 */
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { GroupService } from "../../../core/entities/GroupService";
import { LayoutService } from "../../../core/entities/LayoutService";
import { ManagedChannelAdminService } from "../../../core/entities/ManagedChannelAdminService";
import { ProgramKindService } from "../../../core/entities/ProgramKindService";
import { ScriptService } from "../../../core/entities/ScriptService";
import { SwimlaneService } from "../../../core/entities/SwimlaneService";
import { TrackerAdminModel } from "../../../core/entities/TrackerAdminModel";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import { WikiPageAdminService } from "../../../core/entities/WikiPageAdminService";
import type { AdminDataService } from "../../../core/server/AdminDataService";
import { exists } from "../../../core/support/documents/isMissing";
import { isSame } from "../choice/FieldSelect";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import TextDisplay from "../readonly/TextDisplay";
import { asText } from "../text/asText";
import { type Entity, member } from "./EntitySelect";

/**
 * Keyed by the `display` of a field. Functions put off reaching for an instance until a name is to
 * be shown.
 */
const services: Record<string, () => AdminDataService> = {
  groups: () => GroupService.Instance,
  layouts: () => LayoutService.Instance,
  listScript: () => ScriptService.Instance,
  managedChannels: () => ManagedChannelAdminService.Instance,
  programKinds: () => ProgramKindService.Instance,
  swimlanes: () => SwimlaneService.Instance,
  trackers: () => TrackerAdminModel.Instance,
  wikiPages: () => WikiPageAdminService.Instance,
};

/** The names of the org's records that a field stores. One that nobody knows any more stays as it is stored. */
export default function EntityName(props: FieldValueDisplayProps) {
  // `Names` is a component of its own so that no list is requested for a field without a value.
  return exists(props.value) ? <Names {...props} /> : <TextDisplay {...props} />;
}

function Names({ display = "", value, config }: FieldValueDisplayProps) {
  // `display` must be one of the keys above; any other throws here.
  const service = services[display]!();
  const [hasFailed, setFailed] = useState(false);
  const entities = useWatchedList(
    () => service.list({ query: "all" }),
    (data) => service.recordsIn<Entity>({ data }),
    () => setFailed(true),
  );
  // After a failure there may never be entities, so waiting on them alone would leave the loading
  // text for good.
  if (!entities && !hasFailed) {
    return (
      <span className="late text-muted">
        <FormattedMessage id="loading" defaultMessage="Loading" />
      </span>
    );
  }
  // A record without a name falls back to the stored value, just like one that isn't found.
  const nameOf = (stored: unknown) =>
    entities?.find((entity) => isSame(member(entity, config?.property || "id"), stored))?.name ??
    asText(stored);
  // A single value and a list are treated alike: if just "a" is known, as "News", then ["a", "b"]
  // gives "News, b".
  return [value].flat().map(nameOf).join(", ");
}
