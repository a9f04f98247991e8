import { type LiveKind, liveRuns } from "./livePrograms";
import ProgramSummaryRow from "./ProgramSummaryRow";

const headers = ["Program", "Day", "Start", "End", "Cohorts", "Trainers"];

/** All live programs at a glance. */
export default function ProgramSummaryTable({ kinds }: { kinds: readonly LiveKind[] }) {
  return (
    <table className="program-summary">
      <thead>
        <tr>
          {headers.map((title) => (
            <th key={title} scope="col">
              {title}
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
