/*
 * Offers the managed channels in a select that can be unset. The watched list is passed on as it
 * comes, so the select must cope with none yet.
 */
import { ManagedChannelAdminService } from "../../../core/entities/ManagedChannelAdminService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";

export default function ManagedChannelsField(props: FieldWidgetProps) {
  const channels = useWatchedList(
    () => ManagedChannelAdminService.Instance.list(),
    (data) => data.managedChannels,
  );
  return <EntitySelect {...props} entities={channels} canBeUnset />;
}
