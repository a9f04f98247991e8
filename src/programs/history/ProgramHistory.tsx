import { Button } from "@mui/material";
import { type ReactNode, useState } from "react";
import { FormattedMessage } from "react-intl";
import { ProgramIcons } from "../../core/programs/ProgramIcons";
import { useAppContext } from "../../core/server/useSession";
import { dayjs } from "../../core/support/dates/dates";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import FaIcon from "../../ui/icons/FaIcon";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { type MemberProgram, useProgramList } from "../services/useProgramList";
import ProgramCatalog from "../tickets/ProgramCatalog";
import ProgramTicketsScreen from "../tickets/ProgramTicketsScreen";
import ProgramDetail from "./ProgramDetail";
import { useOpenedProgram } from "./useOpenedProgram";
import "./history.css";

type ProgramHistoryProps = {
  /** Whose programs; the signed-in member's unless given. */
  userId?: string;
  /** Opens a program in a dialog in place of the list. */
  asDialog?: boolean;
};

const asides = {
  enrolled: { id: "program.enrolled", text: "Enrolled", Content: ProgramTicketsScreen },
  catalog: { id: "header.catalog", text: "Catalog", Content: ProgramCatalog },
};

/** The programs that somebody joined, the latest first. */
export default function ProgramHistory({ userId, asDialog }: ProgramHistoryProps) {
  const { userId: ownId } = useAppContext();
  const { data: programs, error, retry } = useProgramList(userId);
  const [aside, setAside] = useState<keyof typeof asides>();
  const opened = useOpenedProgram(asDialog);

  if (!programs) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton />;
  if (aside) {
    const { Content } = asides[aside];
    const back = () => {
      setAside(undefined);
      retry();
    };
    return <Content userId={ownId} onBack={back} />;
  }
  const selected = programs.find(({ id }) => id && id === opened.program);
  const detail = selected && (
    <ProgramDetail key={selected.id} header={!asDialog} program={selected} userId={userId} opened={opened} />
  );
  if (detail && !asDialog) return detail;
  return (
    <div className="screen-column program-history">
      {userId === ownId && (
        <p className="program-asides">
          {Object.entries(asides).map(([key, { id, text }]) => (
            <Button key={key} onClick={() => setAside(key as keyof typeof asides)}>
              <FormattedMessage id={id} defaultMessage={text} />
            </Button>
          ))}
        </p>
      )}
      <ScreenTitle id="header.history" label="History" />
      <ol className="timeline">
        {[...programs]
          .sort((a, b) => (b.startDate ?? "").localeCompare(a.startDate ?? ""))
          .map((program) => (
            <ProgramEvent
              key={program.id}
              program={program}
              onClick={() => program.id && opened.open(program.id)}
            />
          ))}
        <JoinedEvent isOwnPage={!userId} />
      </ol>
      {selected && (
        <ResponsiveDialog open title={selected.baseName} close={opened.close}>
          {detail}
        </ResponsiveDialog>
      )}
    </div>
  );
}

function ProgramEvent({ program, onClick }: { program: MemberProgram; onClick: () => void }) {
  const { baseName, baseHandle, cohortName, startDate, duration } = program;
  const start = dayjs(startDate);
  const icon = ProgramIcons.iconFromProgram(baseHandle);
  return (
    <li>
      <TimelineBubble>
        {icon ? <img src={icon} alt="" width={36} height={36} /> : <FaIcon icon="fas fa-running" />}
      </TimelineBubble>
      <button type="button" className="plain-button" onClick={onClick}>
        <strong>
          <bdi>{[baseName, cohortName].filter(Boolean).join(" | ")}</bdi>
        </strong>
        <small className="text-muted">
          <FormattedMessage
            id="programs.span"
            defaultMessage="{start} to {end} for {count, plural, one {# day} other {# days}}"
            values={{
              start: start.format("MMM D"),
              end: start.add(duration ?? 0, "day").format("MMM D, YYYY"),
              count: duration ?? 0,
            }}
          />
        </small>
      </button>
    </li>
  );
}

/** How it all began. */
function JoinedEvent({ isOwnPage }: { isOwnPage: boolean }) {
  const { profile } = useAppContext();
  return (
    <li>
      <TimelineBubble color="#03a9f4">
        <FaIcon icon="fas fa-pennant" />
      </TimelineBubble>
      <div>
        <strong>
          {isOwnPage ? (
            <FormattedMessage
              id="programs.person-joined"
              defaultMessage="{name} joined"
              values={{ name: profile.first }}
            />
          ) : (
            <FormattedMessage id="programs.joined" defaultMessage="Joined" />
          )}
        </strong>
        {isOwnPage && profile.createdAt && (
          <small className="text-muted">{dayjs(profile.createdAt).format("MMM D, YYYY")}</small>
        )}
      </div>
    </li>
  );
}

function TimelineBubble({ color, children }: { color?: string; children: ReactNode }) {
  return (
    <span className="timeline-bubble" style={color ? { background: color, color: "#fff" } : undefined}>
      {children}
    </span>
  );
}
