import { useState } from "react";
import { machineFormat } from "../../../core/support/dates/dates";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { DispatchDisplayAction } from "../../../streams/cards/DispatchDisplayAction";
import type { DispatchDialogsProps } from "../../../streams/detail/DispatchDialogs";
import { DispatchDialogs } from "../../../ui/embedded";
import { useLastingDialog } from "../../../ui/layout/thrownPage";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import WhenAnswered from "../series/WhenAnswered";
import { activityOptions, type ScheduleAction } from "./activityOptions";
import ScheduleFixedList, { type FixedEntry } from "./ScheduleFixedList";
import SchedulePlannedPane from "./SchedulePlannedPane";
import ScheduleTabs, { type ScheduleTab } from "./ScheduleTabs";
import type { OnSlotAction, ScheduleSettings } from "./ScheduleViewProps";
import ScheduleViewSwitch from "./ScheduleViewSwitch";
import { isDone } from "./slotTexts";
import { useScheduleDay } from "./useScheduleDay";
import "./schedule.css";

type WorkingScheduleSettings = ScheduleSettings & {
  fixed?: FixedEntry[];
  action?: ScheduleAction;
};

type Opened = Pick<DispatchDialogsProps, "dispatchId" | "dispatch" | "action" | "dispatchOpts">;

const isNew = ({ action }: Opened) => action === DispatchDisplayAction.New;

/** A member's day: what was planned, what was done, and the way to write both. */
export default function MarkupSchedule(props: CellProps<WorkingScheduleSettings>) {
  const { cell, date } = props;
  const { display, slots, all } = useScheduleDay(props);
  const [tab, setTab] = useState<ScheduleTab>("combined");
  const [opened, setOpened] = useLastingDialog<Opened>(`schedule ${date && machineFormat(date)}`, isNew);

  const write = (dispatchOpts: Opened["dispatchOpts"]) =>
    setOpened({ action: DispatchDisplayAction.New, dispatchOpts });
  const act: OnSlotAction = (slot, dispatch) => {
    if (!date) return;
    if (!dispatch) return write(activityOptions(slot, date, cell.action));
    const action = isDone({ ...slot, dispatch }) ? DispatchDisplayAction.Open : DispatchDisplayAction.Edit;
    setOpened({ dispatchId: dispatch.id, dispatch, action });
  };
  const plan = () => {
    if (display) setOpened({ dispatchId: display.id, dispatch: display, action: DispatchDisplayAction.Edit });
    else write({ date: date && machineFormat(date), tracker: cell.addSchedule?.tracker });
  };
  const tick = ({ tracker }: FixedEntry, done?: Dispatch) => {
    if (done) setOpened({ dispatchId: done.id, dispatch: done, action: DispatchDisplayAction.Open });
    else write({ date: date && machineFormat(date), tracker });
  };

  const day = { cell, slots, display, onAction: act };
  return (
    <CellCard cell={cell}>
      <WhenAnswered connect={[cell.connect]}>
        <ScheduleTabs tab={tab} onChange={setTab} />
        {tab === "planned" ? (
          <SchedulePlannedPane {...day} onPlan={plan} />
        ) : (
          <>
            <ScheduleViewSwitch {...day} />
            {date && <ScheduleFixedList {...{ all, date }} fixed={cell.fixed ?? []} onAction={tick} />}
          </>
        )}
      </WhenAnswered>
      {opened && (
        <DispatchDialogs
          {...opened}
          onClose={() => setOpened(undefined)}
          // With an id it is the linked one.
          onAction={(action, id) => setOpened(id ? { action, dispatchId: id } : { ...opened, action })}
        />
      )}
    </CellCard>
  );
}
