import { FormattedMessage } from "react-intl";
import { activeProgress, type ProgramProgressEntry } from "../../core/programs/activeProgress";
import { dayjs } from "../../core/support/dates/dates";
import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";

/** The programs that a member is in at the moment. */
export default function ActiveProgressList({ userId }: { userId: string }) {
  const { data, error, retry } = useLatest(() => loadPrograms(userId), [userId]);
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <LoadingSpinner sending />;
  return (
    <div className="profile-programs">
      {data.length === 0 && (
        <div className="text-muted">
          <FormattedMessage id="programs.none" defaultMessage="No programs" />
        </div>
      )}
      {data.map((program) => (
        <div key={program.id}>
          {progressText(program)}
          <br />
          <FormattedMessage
            id="programs.trained-by"
            defaultMessage="Trainers: {names}"
            values={{ names: program.trainers?.map(({ userName }) => userName).join(", ") }}
          />
        </div>
      ))}
    </div>
  );
}

function progressText({ baseName, cohortName, state, startDate }: ProgramProgressEntry): string {
  const day = dayjs().diff(startDate, "day");
  const name = [baseName, cohortName].filter(Boolean).join(" - ");
  return `${name} [${state || "---"}] ${startDate} | day ${day} `;
}

async function loadPrograms(userId: string) {
  const { data } = await activeProgress(userId);
  return data?.userInProgress ?? [];
}
