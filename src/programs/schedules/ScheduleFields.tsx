import { type ReactNode, Suspense, useState } from "react";
import { useIntl } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import ReadersNote from "../../dispatch/address/ReadersNote";
import { DispatchResponseKind } from "../../dispatch/record/DispatchResponseKind";
import { DispatchSecurity } from "../../dispatch/record/DispatchSecurity";
import { ProfileBatcher } from "../../people/users/ProfileBatcher";
import { UserService } from "../../people/users/UserService";
import FieldInput from "../../ui/forms/FieldInput";
import FormField from "../../ui/forms/FormField";
import ValuePairSelect from "../../ui/forms/ValuePairSelect";
import { lazyPart } from "../../ui/kinds/lazyPart";
import ClickField from "./ClickField";
import DateRangeField from "./DateRangeField";
import type { DestinationDialogProps } from "./DestinationDialog";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { readSwimlanes } from "./readSwimlanes";
import ScheduleTrackerField from "./ScheduleTrackerField";
import { readOptions, toWire } from "./scheduleOptions";

const DestinationDialog = lazyPart<DestinationDialogProps>(() => import("./DestinationDialog"));

export type ScheduleFieldsProps = {
  schedule: DispatchCluster;
  change: (edit: (schedule: DispatchCluster) => DispatchCluster) => void;
  /** Nobody has changed anything yet. */
  isUntouched?: boolean;
  opts?: { tracker?: boolean; response?: boolean };
  /** Lets the schedule be renamed. */
  name?: boolean;
  /** The schedule is the signed-in person's own and stays so. */
  user?: boolean;
  children?: ReactNode;
};

export default function ScheduleFields(props: ScheduleFieldsProps) {
  const { schedule, change, isUntouched, opts, name, user, children } = props;
  const [isChoosing, setChoosing] = useState(false);
  const { formatMessage } = useIntl();
  const set = (values: Partial<DispatchCluster>) => change((now) => ({ ...now, ...values }));
  const { entityKind, entityId } = schedule;
  const destination = useDestination(schedule);
  return (
    <div className="schedule-fields">
      {name && (
        <FieldInput
          label={formatMessage({ id: "schedules.name", defaultMessage: "Schedule name" })}
          value={schedule.name ?? ""}
          onChange={({ target }) => set({ name: target.value })}
        />
      )}
      <FormField
        field="tz"
        display="timezone"
        label={formatMessage({ id: "form.timezone", defaultMessage: "Timezone" })}
        value={schedule.tz}
        isUntouched={isUntouched}
        change={(_field, tz) => set({ tz: tz as string })}
      />
      <DateRangeField
        start={schedule.startDate}
        end={schedule.endDate}
        onChange={(startDate, endDate) => set({ startDate, endDate })}
      />
      {!user && (
        <ClickField
          label={formatMessage({ id: "schedules.destination", defaultMessage: "Create entries for" })}
          value={destination}
          onClick={() => setChoosing(true)}
        />
      )}
      {opts?.tracker && (
        <ScheduleTrackerField schedule={schedule} onChange={(trackerId) => set({ trackerId })} />
      )}
      {opts?.response && (
        <ValuePairSelect
          field="taskState"
          label={formatMessage({ id: "schedules.response", defaultMessage: "Require response" })}
          value={readOptions(schedule).taskState ?? null}
          opts={{
            values: [
              [null, formatMessage({ id: "schedules.no-response", defaultMessage: "No response" })],
              [
                DispatchResponseKind.Confirm,
                formatMessage({ id: "button.confirm", defaultMessage: "Confirm" }),
              ],
              [
                DispatchResponseKind.Answer,
                formatMessage({ id: "schedules.yes-no", defaultMessage: "Yes / No" }),
              ],
            ],
          }}
          change={(_field, taskState) =>
            change((now) => toWire(now, { taskState: taskState as string | null }))
          }
        />
      )}
      {entityKind === "user" && (
        <ReadersNote level={DispatchSecurity.Private} people={entityId ? [entityId] : []} />
      )}
      {children}
      {isChoosing && (
        <Suspense>
          <DestinationDialog
            kind={entityKind}
            current={entityId}
            close={(kind, id) => {
              setChoosing(false);
              if (kind && id !== entityId) set({ entityKind: kind, entityId: id });
            }}
          />
        </Suspense>
      )}
    </div>
  );
}

/** The name of whom or what the schedule is for: the record has only that of the stored one. */
function useDestination({ entityKind, entityId, userName, swimlaneName }: DispatchCluster) {
  const { data, loading } = useLatest(async () => {
    if (!entityId) return undefined;
    if (entityKind === "user")
      return UserService.displayName(await ProfileBatcher.Instance.requestProfile(entityId));
    return (await readSwimlanes()).find(({ id }) => id === entityId)?.name;
  }, [entityKind, entityId]);
  return loading ? undefined : (data ?? (userName || swimlaneName));
}
