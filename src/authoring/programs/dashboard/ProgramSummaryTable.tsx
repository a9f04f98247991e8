import { FormattedMessage } from "react-intl";
import { type LiveKind, liveRuns } from "./livePrograms";
import ProgramSummaryRow from "./ProgramSummaryRow";

const headers = [
  { id: "admin.user.program", defaultMessage: "Program" },
  { id: "programs.day", defaultMessage: "Day" },
  { id: "label.start", defaultMessage: "Start" },
  { id: "label.end", defaultMessage: "End" },
  { id: "admin.tab.cohorts", defaultMessage: "Cohorts" },
  { id: "programs.trainers", defaultMessage: "Trainers" },
];

/** All live programs at a glance. */
export default function ProgramSummaryTable({ kinds }: { kinds: readonly LiveKind[] }) {
  return (
    <table className="program-summary">
      <thead>
        <tr>
          {headers.map((title) => (
            <th key={title.id} scope="col">
              <FormattedMessage {...title} />
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {liveRuns(kinds).map(({ kind, program }) => (
          <ProgramSummaryRow key={program.id} kind={kind} program={program} />
        ))}
      </tbody>
    </table>
  );
}
