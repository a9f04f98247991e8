import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { ProgramDates } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { Refusal } from "../../core/server/Refusal";
import { dayjs } from "../../core/support/dates/dates";
import { useLatest } from "../../core/support/state/useLatest";
import { say } from "../../locales/say";
import { classNames } from "../../ui/layout/classNames";
import ActivityBar from "../../ui/loading/ActivityBar";
import LoadFailed from "../../ui/loading/LoadFailed";
import { notices } from "../../ui/notices/notices";
import SaveFailed from "../../ui/notices/SaveFailed";
import { ProgramTicketUserService, type UpcomingRun } from "../services/ProgramTicketUserService";
import { splitStartDates } from "./splitStartDates";
import "./tickets.css";

type ProgramStartDatePickerProps = {
  programKindId: string;
  /** Joins with this ticket. */
  ticketId?: string;
  /** The member's programs, which the new one must not overlap. */
  active?: readonly ProgramDates[];
  /** Hears which run the member chose, whether or not they could join it. */
  reload: (run: UpcomingRun) => void;
  /** The owner is busy. */
  working?: boolean;
  /** The owner's other dates wait meanwhile: both could take the same run. */
  onJoining: (isJoining: boolean) => void;
  /** The lists of programs may have it some seconds later. */
  onJoined: (run: UpcomingRun) => void;
  allowJoin?: boolean;
  noUpcoming?: string;
  className?: string;
};

const notJoined = {
  id: "program.not-joined",
  defaultMessage: "You could not be enrolled. Please try again.",
};

const asDay = (date: string | null | undefined) => dayjs(date).format("MMM D");

/** The upcoming runs of a kind of program. The member picks one by its start date and joins it. */
export default function ProgramStartDatePicker(props: ProgramStartDatePickerProps) {
  const { programKindId, ticketId, active, working, allowJoin, noUpcoming, className } = props;
  const { reload, onJoining, onJoined } = props;
  const service = ProgramTicketUserService.Instance;
  const { data, error, loading, retry } = useLatest(
    () => service.listStartDates(programKindId),
    [programKindId],
  );
  const [selected, setSelected] = useState<UpcomingRun>();
  const [cancelled, setCancelled] = useState<UpcomingRun>();
  const [isJoining, setJoining] = useState(false);
  /** Nobody knows whether the member joined it. */
  const [lost, setLost] = useState<UpcomingRun>();
  const isBusy = isJoining || working;

  const join = async (run: UpcomingRun) => {
    setJoining(true);
    onJoining(true);
    setLost(undefined);
    try {
      if (ticketId) await service.consume(ticketId, run.programKind!, run.id!);
      else await service.join(run.programKind!, run.id!);
      setSelected(undefined);
      onJoined(run);
    } catch (failure) {
      // A ticket that was cancelled goes from the list, and what is said in its place with it.
      if (failure instanceof Refusal) notices.fail(failure, notJoined);
      else setLost(run);
    }
    // Also after a failure: the member may have been enrolled although the answer got lost.
    reload(run);
    retry();
    setJoining(false);
    onJoining(false);
  };

  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ActivityBar active />;
  const { offered, clashing, enrolled } = splitStartDates(data, active);
  const isEmpty = data.length === 0;
  const chosen = selected && offered.find(({ id }) => id === selected.id);
  return (
    <div className={classNames("start-dates", className)}>
      <ActivityBar active={isJoining || loading} />
      {!isEmpty && (
        <p className="text-muted">
          <FormattedMessage id="programs.upcoming-dates" defaultMessage="Upcoming dates" />
        </p>
      )}
      {chosen ? (
        <div className="start-date-buttons">
          <Button
            variant="contained"
            color={AppContext.actionColor as "primary"}
            disabled={isBusy}
            // It appears under the pointer: a double click on a date doesn't join.
            onClick={({ detail }) => detail !== 2 && join(chosen)}
          >
            <FormattedMessage
              id="schedule.confirm"
              defaultMessage="Confirm {time}"
              values={{ time: asDay(chosen.startDate) }}
            />
          </Button>
          <Button
            variant="outlined"
            color="inherit"
            autoFocus
            disabled={isBusy}
            onClick={() => {
              setSelected(undefined);
              setLost(undefined);
              setCancelled(chosen);
            }}
          >
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      ) : (
        <div className="start-date-buttons">
          {offered.map((run) => (
            <Button
              key={run.id}
              variant="outlined"
              autoFocus={run.id === cancelled?.id}
              disabled={isBusy || allowJoin === false}
              onClick={() => setSelected(run)}
            >
              {asDay(run.startDate)}
            </Button>
          ))}
        </div>
      )}
      {lost && !isBusy && !enrolled.some(({ id }) => id === lost.id) && (
        <SaveFailed text={say(notJoined.id, notJoined.defaultMessage)} />
      )}
      {clashing.length > 0 && !chosen && (
        <p className="text-muted">
          <FormattedMessage
            id="programs.conflicting-dates"
            defaultMessage="Conflicting dates: {dates}"
            values={{ dates: clashing.map(({ startDate }) => asDay(startDate)).join(", ") }}
          />
        </p>
      )}
      {isEmpty && (
        <p className="text-muted">
          {noUpcoming || (
            <FormattedMessage id="programs.no-upcoming-dates" defaultMessage="No upcoming dates" />
          )}
        </p>
      )}
      {enrolled[0] && (
        <p>
          <FormattedMessage
            id="programs.enrolled-in"
            defaultMessage="You are enrolled in {date}"
            values={{ date: asDay(enrolled[0].startDate) }}
          />
        </p>
      )}
    </div>
  );
}
