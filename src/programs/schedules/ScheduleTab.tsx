import { Alert } from "@mui/material";
import { useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { EditedRecord } from "../../core/saving/EditedRecord";
import { Visit } from "../../core/server/Visit";
import { saveByKey } from "../../ui/keyboard/saveByKey";
import ActivityBar from "../../ui/loading/ActivityBar";
import DraftNotice from "../../ui/notices/DraftNotice";
import SaveFailed from "../../ui/notices/SaveFailed";
import { type DispatchCluster, DispatchClusterUserModel } from "./DispatchClusterUserModel";
import type { ScheduleButtonsProps } from "./ScheduleButtons";
import ScheduleEditor from "./ScheduleEditor";
import type { ScheduleFieldsProps } from "./ScheduleFields";
import ScheduleSaveButton from "./ScheduleSaveButton";
import { saveSchedule } from "./saveSchedule";
import { toWire } from "./scheduleOptions";
import { scheduleFields, scheduleWholes } from "./shownFields";

type ScheduleTabProps = Pick<ScheduleFieldsProps, "opts" | "name" | "user"> &
  Pick<ScheduleButtonsProps, "close" | "delete" | "onAction"> & {
    view: DispatchCluster;
    /** Something was sent of it. */
    onSent: () => void;
  };

/** The editor of a member's own schedule. Its host says which fields and buttons it has. */
export default function ScheduleTab(props: ScheduleTabProps) {
  const { view, onSent, opts, name, user, close, delete: canDelete, onAction } = props;
  const [record] = useState(() => new EditedRecord(placeOf(view, onSent), view));
  const draft = useSyncExternalStore(record.follow, record.draft);

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: listens to the keys of the fields inside
    <div className="schedule-tab" onKeyDown={saveByKey(() => draft.isChanged && saveSchedule(draft))}>
      <ActivityBar active={draft.isSaving} />
      <DraftNotice writtenAt={draft.writtenAt} onDiscard={draft.discard} />
      {draft.isGone && (
        <Alert severity="error">
          <FormattedMessage id="console.gone" defaultMessage="Somebody else has deleted this." />
        </Alert>
      )}
      {draft.failure && <SaveFailed failure={draft.failure} />}
      <ScheduleEditor
        draft={draft}
        saveButton={<ScheduleSaveButton draft={draft} />}
        opts={opts}
        name={name}
        user={user}
        close={close}
        delete={canDelete}
        onAction={(action) => {
          draft.discard();
          onAction?.(action);
        }}
      />
    </div>
  );
}

const placeOf = (
  { id }: DispatchCluster,
  onSent: () => void,
  schedules = Visit.now().of(DispatchClusterUserModel.Instance),
) => ({
  visit: schedules.visit,
  kind: "schedule" as const,
  key: id ?? "",
  read: () => schedules.read(id ?? ""),
  // Whole, as the server takes it.
  write: (_changes: object, schedule: DispatchCluster) =>
    schedules.mutateNoRefetch({ ...toWire(schedule), id: id! }, schedules.updateString).finally(onSent),
  // It may have been changed in another window, or by an admin.
  listen(onChange: () => void) {
    window.addEventListener("focus", onChange);
    return () => window.removeEventListener("focus", onChange);
  },
  fields: scheduleFields,
  wholes: scheduleWholes,
});
