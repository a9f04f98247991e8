/*
 * Shows a member's day in a card and opens the dispatch behind a slot in a dialog. The hook turns
 * the cell's props into the plan and the slots, and the switch draws them inside WhenAnswered. A
 * click only changes the opened id, which decides whether the dialog is there.
 */
import { useState } from "react";
import { DispatchDisplayAction } from "../../../streams/cards/DispatchDisplayAction";
import { DispatchDialogs } from "../../../ui/embedded";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import WhenAnswered from "../series/WhenAnswered";
import type { ScheduleSettings } from "./ScheduleViewProps";
import ScheduleViewSwitch from "./ScheduleViewSwitch";
import { useScheduleDay } from "./useScheduleDay";
import "./schedule.css";

/** A member's day to look at. */
export default function MarkupScheduleView(props: CellProps<ScheduleSettings>) {
  const { cell } = props;
  const { display, slots } = useScheduleDay(props);
  // A slot without a dispatch sets undefined, so a click on it opens nothing.
  const [opened, setOpened] = useState<string>();
  return (
    <CellCard cell={cell}>
      <WhenAnswered connect={[cell.connect]}>
        <ScheduleViewSwitch
          compact
          cell={cell}
          slots={slots}
          display={display}
          onAction={(_slot, dispatch) => setOpened(dispatch?.id ?? undefined)}
        />
      </WhenAnswered>
      {opened && (
        <DispatchDialogs
          dispatchId={opened}
          action={DispatchDisplayAction.Open}
          onClose={() => setOpened(undefined)}
        />
      )}
    </CellCard>
  );
}
