import { useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { Visit } from "../../core/server/Visit";
import { dayjs } from "../../core/support/dates/dates";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/state/useLatest";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import ActivityBar from "../../ui/loading/ActivityBar";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import SaveFailed from "../../ui/notices/SaveFailed";
import type { ProgramRecord } from "../services/ProgramService";
import {
  type MemberTicket,
  ProgramTicketUserService,
  type UpcomingRun,
} from "../services/ProgramTicketUserService";
import { useProgramList } from "../services/useProgramList";
import ProgramKindHeader from "./ProgramKindHeader";
import ProgramStartDatePicker from "./ProgramStartDatePicker";
import RegisteredProgramsList from "./RegisteredProgramsList";

type JoinedRun = { run: UpcomingRun; ticketId: string };

/** The member's tickets that wait for a start date, and the programs that have not begun. */
export default function ProgramTicketsPanel() {
  const service = ProgramTicketUserService.Instance;
  const [limit] = useState(() => dayjs().add(2, "week"));
  const tickets = useLatest(() => service.listTickets(), [], { keep: true });
  const programs = useProgramList();
  const [isChanging, setChanging] = useState(false);
  /** What was joined here, until both lists name it: that can take some seconds. */
  const [joined, setJoined] = useState<readonly JoinedRun[]>([]);
  /** The ids of what was dropped here, until neither list names it. */
  const [dropped, setDropped] = useState<readonly string[]>([]);
  useEffect(() => {
    const naming = (id: unknown) => [
      programs.data?.some((program) => program.id === id),
      tickets.data?.some(({ programId }) => programId === id),
    ];
    setJoined((now) => now.filter(({ run }) => !naming(run.id).every(Boolean)));
    setDropped((now) => now.filter((id) => naming(id).some(Boolean)));
  }, [programs.data, tickets.data]);
  const [kept, setKept] = useState<{ program: Partial<ProgramRecord>; failure: unknown }>();
  const reload = useStableCallback(() => {
    tickets.retry();
    programs.retry();
  });
  const isLoading = tickets.loading || programs.loading;
  const isSettled = joined.length + dropped.length === 0;
  const lookAgain = useLookAgain({ loading: isLoading || isSettled, retry: reload });

  if (!tickets.data || !programs.data) {
    const error = tickets.error ?? programs.error;
    return error ? <LoadFailed error={error} onRetry={reload} /> : <ListSkeleton shape="card" rows={2} />;
  }
  const runs = joined.map(({ run }) => run);
  const unlisted = runs.filter(({ id }) => !programs.data?.some((program) => program.id === id));
  const upcoming = [...programs.data, ...unlisted].filter(
    ({ id, startDate }) => !dropped.includes(id!) && dayjs(startDate).isAfter(dayjs()),
  );
  const isBusy = isChanging || isLoading;
  const drop = async (program: Partial<ProgramRecord>) => {
    const here = Visit.now().of(service);
    setChanging(true);
    setKept(undefined);
    const spent = joined.find(({ run }) => run.id === program.id);
    try {
      // Whoever drops a program without the ticket that paid for it loses that, and the list here can be old.
      const ticketId =
        spent?.ticketId ?? (await here.listTickets()).find(({ programId }) => programId === program.id)?.id;
      if (ticketId) await here.free(ticketId, program.programKind!, program.id!);
      else await here.drop(program.id!);
      setJoined(joined.filter((other) => other !== spent));
      setDropped([...dropped, program.id!]);
    } catch (failure) {
      Log.error(failure);
      setKept({ program, failure });
    }
    // Also after a failure: the member may have left although the answer got lost.
    lookAgain();
    setChanging(false);
  };
  const open = tickets.data.filter(
    ({ id, state, participationProgramId }) =>
      state !== "canceled" &&
      !(state === "consumed" && participationProgramId) &&
      !joined.some(({ ticketId }) => ticketId === id),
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
          active={[...upcoming, ...runs]}
          working={isBusy}
          onJoining={setChanging}
          onJoined={(run) => setJoined([...joined, { run, ticketId: ticket.id! }])}
          reload={(run) => {
            // It can be what was dropped just now.
            setDropped((now) => now.filter((id) => id !== run.id));
            lookAgain();
          }}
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
