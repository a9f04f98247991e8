import { FormattedMessage } from "react-intl";
import type { ProgramCohort } from "../../../core/entities/CohortService";
import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import type { KindWithDocument } from "../../../core/entities/ProgramKindService";
import { useCohorts } from "../../../core/entities/useCohorts";
import { dayjs } from "../../../core/support/dates/dates";
import { useToday } from "../../../core/support/dates/useToday";
import UserAvatar from "../../../ui/avatars/UserAvatar";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { programPhase } from "./programPhase";

type Props = { program: ListedProgram; kind: KindWithDocument };

export default function ProgramSummaryRow({ program, kind }: Props) {
  const cohorts = useCohorts(program.id!, { count: true });
  const sorted = [...(cohorts.data ?? [])].sort((one, other) =>
    (one.name ?? "").localeCompare(other.name ?? ""),
  );
  const start = dayjs(program.startDate);
  const duration = kind.duration ?? 0;
  const phase = programPhase(program.startDate!, duration, useToday());
  return (
    <tr>
      <td>
        {kind.name}
        <div className="text-muted">{program.name}</div>
      </td>
      <td style={{ background: phase.color }}>
        {phase.day}
        {phase.startsIn && (
          <FormattedMessage
            id="programs.starts-in"
            defaultMessage="in {days} days"
            values={{ days: phase.startsIn }}
          />
        )}
        {!phase.day && !phase.startsIn && (
          <FormattedMessage id="programs.finished" defaultMessage="finished" />
        )}
      </td>
      <td>{start.format("MMM D, YYYY")}</td>
      <td>{start.add(duration, "day").format("MMM D, YYYY")}</td>
      <td>
        <WhenLoaded of={cohorts} skeleton={null}>
          {() => (
            <>
              {sorted.map(({ id, name, memberCount }) => (
                <div key={id}>
                  {memberCount} | {name}
                </div>
              ))}
              <MemberTotal cohorts={cohorts.data ?? []} />
            </>
          )}
        </WhenLoaded>
      </td>
      <td>
        {sorted.map(({ id, trainers }) => (
          <div key={id} className="program-trainers">
            {trainerIds(trainers).map((trainer) => (
              <UserAvatar key={trainer} id={trainer} size={20} profilePopup />
            ))}
          </div>
        ))}
      </td>
    </tr>
  );
}

/** Those in cohorts, and in red those who still have none. Without a cohort, nothing tells how many there are. */
function MemberTotal({ cohorts }: { cohorts: readonly ProgramCohort[] }) {
  if (cohorts.length === 0) return null;
  const placed = cohorts.reduce((total, { memberCount }) => total + (memberCount ?? 0), 0);
  const dangling = cohorts[0]?.dangling ?? 0;
  if (dangling === 0) return <div>= {placed}</div>;
  return (
    <div>
      {placed} + <span className="program-dangling">{dangling}</span> = {placed + dangling}
    </div>
  );
}

function trainerIds(trainers?: string | null): string[] {
  const ids = (trainers ?? "").split(",").map((id) => id.trim());
  return [...new Set(ids)].filter(Boolean).sort();
}
