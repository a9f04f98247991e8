import { Button, LinearProgress } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/useLatest";
import LoadFailed from "../../ui/components/LoadFailed";
import SaveFailed from "../../ui/components/SaveFailed";
import ScreenTitle from "../../ui/components/ScreenTitle";
import {
  type DispatchCluster,
  DispatchClusterUserModel,
  type ScheduleListEntry,
} from "./DispatchClusterUserModel";
import ScheduleTab from "./ScheduleTab";
import "./schedules.css";

/** The plans of recurring entries that a member keeps. */
export default function SchedulesScreen() {
  const schedules = DispatchClusterUserModel.Instance;
  const { data: list, error, loading, retry } = useLatest(() => schedules.readAll(), []);
  const [view, setView] = useState<DispatchCluster>();
  const [state, setState] = useState<"ready" | "working" | "failed">("ready");

  const run = async (work: () => Promise<void>) => {
    setState("working");
    try {
      await work();
      setState("ready");
    } catch (failure) {
      Log.error(failure);
      setState("failed");
    }
  };
  return (
    <div className="schedules">
      <ScreenTitle id="schedules.title" label="Your schedules" />
      {(state === "working" || loading) && <LinearProgress />}
      {state === "failed" && <SaveFailed />}
      {!list && error !== undefined && <LoadFailed error={error} onRetry={retry} />}
      {view ? (
        <ScheduleTab
          key={view.id}
          view={view}
          save={async (schedule) => {
            await schedules.save(schedule);
            retry();
          }}
          onAction={(action) => {
            setView(undefined);
            if (action === "delete") {
              run(async () => {
                await schedules.remove(view.id!);
                retry();
              });
            }
          }}
        />
      ) : (
        <>
          <ul className="schedule-list">
            {list?.map((schedule) => (
              <li key={schedule.id}>
                <button
                  type="button"
                  className="plain-button"
                  onClick={() => run(async () => setView(await schedules.read(schedule.id!)))}
                >
                  <strong dir="auto">{schedule.name}</strong>
                  <span className="text-muted">{datesOf(schedule)}</span>
                </button>
              </li>
            ))}
          </ul>
          <Button
            size="small"
            variant="outlined"
            disabled={state === "working"}
            onClick={() =>
              run(async () => {
                await schedules.add("New schedule");
                retry();
              })
            }
          >
            <FormattedMessage id="button.add-new" defaultMessage="Add new" />
          </Button>
        </>
      )}
    </div>
  );
}

function datesOf({ startDate, endDate }: ScheduleListEntry): string {
  if (!startDate || !endDate) return "(Please add dates)";
  return `${dayjs(startDate).format("ll")} ~ ${dayjs(endDate).format("ll")}`;
}
