import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Visit } from "../../core/server/Visit";
import { dayjs } from "../../core/support/dates/dates";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/state/useLatest";
import ActivityBar from "../../ui/loading/ActivityBar";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import SaveFailed from "../../ui/notices/SaveFailed";
import {
  type MemberTicket,
  ProgramTicketUserService,
  type UpcomingRun,
} from "../services/ProgramTicketUserService";
import { type MemberProgram, useProgramList } from "../services/useProgramList";
import ProgramKindHeader from "./ProgramKindHeader";
import ProgramStartDatePicker from "./ProgramStartDatePicker";
import RegisteredProgramsList from "./RegisteredProgramsList";

/** The member's tickets that wait for a start date, and the programs that have not begun. */
export default function ProgramTicketsPanel() {
  const service = ProgramTicketUserService.Instance;
  const [limit] = useState(() => dayjs().add(2, "week"));
  const tickets = useLatest(() => service.listTickets(), [], { keep: true });
  const programs = useProgramList();
  const [isChanging, setChanging] = useState(false);
  const [joined, setJoined] = useState<readonly UpcomingRun[]>([]);
  const [kept, setKept] = useState<{ program: MemberProgram; failure: unknown }>();
  const reload = () => {
    tickets.retry();
    programs.retry();
  };

  if (!tickets.data || !programs.data) {
    const error = tickets.error ?? programs.error;
    return error ? <LoadFailed error={error} onRetry={reload} /> : <ListSkeleton shape="card" rows={2} />;
  }
  const upcoming = programs.data.filter(({ startDate }) => dayjs(startDate).isAfter(dayjs()));
  const isBusy = isChanging || tickets.loading || programs.loading;
  const drop = async (program: MemberProgram) => {
    const here = Visit.now().of(service);
    setChanging(true);
    setKept(undefined);
    // By now the list has it, and tells whether the member is still in it.
    setJoined(joined.filter(({ id }) => id !== program.id));
    try {
      // Whoever drops a program without the ticket that paid for it loses that, and the list here can be old.
      const ticket = (await here.listTickets()).find(({ programId }) => programId === program.id);
      if (ticket) await here.free(ticket.id!, program.programKind!, program.id!);
      else await here.drop(program.id!);
    } catch (failure) {
      Log.error(failure);
      setKept({ program, failure });
    }
    // Also after a failure: the member may have left although the answer got lost.
    reload();
    setChanging(false);
  };
  const open = tickets.data.filter(
    ({ state, participationProgramId }) =>
      state !== "canceled" && !(state === "consumed" && participationProgramId),
  );
  const isPast = ({ startDate }: MemberTicket) => Boolean(startDate) && dayjs(startDate).isBefore(limit);
  const box = (ticket: MemberTicket) => (
    <div key={ticket.id} className="program-box">
      <ProgramKindHeader name={ticket.baseName} handle={ticket.baseHandle} duration={ticket.duration} />
      {(ticket.state === "ready" || !ticket.participationProgramId) && (
        <ProgramStartDatePicker
          allowJoin
          programKindId={ticket.programKindId!}
          ticketId={ticket.id!}
          active={[...upcoming, ...joined]}
          working={isBusy}
          onJoining={setChanging}
          onJoined={(run) => setJoined([...joined, run])}
          reload={reload}
        />
      )}
    </div>
  );
  const pending = open.filter((ticket) => !isPast(ticket));
  const past = open.filter(isPast);
  return (
    <>
      <ActivityBar active={isBusy} />
      {upcoming.some(({ id }) => id === kept?.program.id) && <SaveFailed failure={kept?.failure} />}
      {pending.length > 0 && (
        <h2>
          <FormattedMessage id="programs.pending-dates" defaultMessage="Pending start dates" />
        </h2>
      )}
      {pending.map(box)}
      <RegisteredProgramsList programs={upcoming} working={isBusy} drop={drop} />
      {past.length > 0 && (
        <h2>
          <FormattedMessage id="programs.past" defaultMessage="Past" />
        </h2>
      )}
      {past.map(box)}
    </>
  );
}
