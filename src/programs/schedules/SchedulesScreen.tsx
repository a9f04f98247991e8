import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSearchParams } from "react-router";
import { useListAhead } from "../../core/entities/useChangingList";
import { AppContext } from "../../core/server/AppContext";
import { Log } from "../../core/support/Log";
import { NotThere } from "../../core/support/state/NotThere";
import { useLatest } from "../../core/support/state/useLatest";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import DateText from "../../ui/dates/DateText";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import ActivityBar from "../../ui/loading/ActivityBar";
import Empty from "../../ui/loading/Empty";
import LoadFailed from "../../ui/loading/LoadFailed";
import SaveFailed from "../../ui/notices/SaveFailed";
import { DispatchClusterUserModel, type ScheduleListEntry } from "./DispatchClusterUserModel";
import ScheduleTab from "./ScheduleTab";
import "./schedules.css";

/** The plans of recurring entries that a member keeps. */
export default function SchedulesScreen() {
  const schedules = DispatchClusterUserModel.Instance;
  const [address, setAddress] = useSearchParams();
  const openId = address.get("schedule") ?? undefined;
  const close = useLeaveScreen(`/${AppContext.orgId}/schedule`);
  const list = useListAhead(
    async () => ((await schedules.listNoCache()).data.dispatchClusters ?? []) as ScheduleListEntry[],
    [],
  );
  const lookAgain = useLookAgain(list);
  const open = useLatest(() => (openId ? readSchedule(openId) : undefined), [openId]);
  const [isSending, setSending] = useState(false);
  const [problem, setProblem] = useState<{ failure: unknown; ids?: string }>();
  const ids = list.data?.map(({ id }) => id).join();

  const run = async (change: Promise<unknown>) => {
    setSending(true);
    setProblem(undefined);
    try {
      await change;
    } catch (failure) {
      Log.error(failure);
      setProblem({ failure, ids });
    }
    setSending(false);
    // Also after a failure: the answer may be all that was lost, and then the list has changed.
    lookAgain();
  };
  const add = async () => {
    const start = { status: "active", name: "New schedule" };
    const { data } = await schedules.mutateNoRefetch(start, schedules.createString);
    const id = data?.createDispatchCluster?.id;
    if (id) list.show(id, { ...start, id });
  };
  const remove = async (id: string) => {
    await schedules.mutateNoRefetch({ id }, schedules.deleteString);
    list.show(id, "gone");
  };
  const isBusy = isSending || open.loading;
  const failed = list.data ? open : list;
  const addButton = (
    <Button size="small" variant="outlined" disabled={isBusy} onClick={() => run(add())}>
      <FormattedMessage id="button.add-new" defaultMessage="Add new" />
    </Button>
  );
  return (
    <div className="screen-column">
      <ScreenTitle id="schedules.title" label="Your schedules" />
      <ActivityBar active={isBusy || list.loading} />
      {problem && problem.ids === ids && <SaveFailed failure={problem.failure} />}
      {failed.error !== undefined && <LoadFailed error={failed.error} onRetry={failed.retry} />}
      {open.data && (
        <ScheduleTab
          key={openId}
          view={open.data}
          name
          close
          delete
          user
          opts={{ response: false, tracker: true }}
          onSent={lookAgain}
          onAction={(action) => {
            close();
            if (action === "delete") run(remove(openId!));
          }}
        />
      )}
      {!open.data && list.data?.length === 0 && (
        <Empty
          icon="calendar-alt"
          title={<FormattedMessage id="schedules.empty" defaultMessage="You have no schedules yet" />}
        >
          {addButton}
        </Empty>
      )}
      {!open.data && Boolean(list.data?.length) && (
        <>
          <ul className="schedule-list">
            {list.data?.map((schedule) => (
              <li key={schedule.id}>
                <button
                  type="button"
                  className="plain-button"
                  disabled={isSending}
                  onClick={() => {
                    setProblem(undefined);
                    // Whoever taps again before it opens has still opened one.
                    setAddress({ schedule: schedule.id }, { replace: Boolean(openId) });
                  }}
                >
                  <strong dir="auto">{schedule.name || "---"}</strong>
                  <Dates {...schedule} />
                </button>
              </li>
            ))}
          </ul>
          {addButton}
        </>
      )}
    </div>
  );
}

async function readSchedule(id: string) {
  const schedule = await DispatchClusterUserModel.Instance.read(id);
  if (!schedule) throw new NotThere(`There is no schedule ${id}`);
  return schedule;
}

function Dates({ startDate, endDate }: ScheduleListEntry) {
  if (!startDate || !endDate) {
    return (
      <span className="text-muted">
        <FormattedMessage id="schedules.add-dates" defaultMessage="(Please add dates)" />
      </span>
    );
  }
  return (
    <span className="text-muted">
      <DateText date={startDate} /> ~<DateText date={endDate} />
    </span>
  );
}
