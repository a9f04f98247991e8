import type { ProcessedProgram } from "../../core/programs/programDays";
import type { ProgramSummary } from "../../core/server/orgSessionDocument";
import { useDispatches } from "../../dispatch/service/useDispatches";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import ProgramStats from "../history/ProgramStats";

type OwnProgramStatsProps = {
  program: ProcessedProgram<ProgramSummary>;
  /** The height, as a style length. */
  margin: string;
};

/** How the reader does in a program of their own. */
export default function OwnProgramStats({ program, margin }: OwnProgramStatsProps) {
  const { startDate, duration, meta } = program;
  const { data: ls, ...state } = useDispatches({
    query: `current user from ${startDate} to +${duration} days`,
  });
  return (
    <>
      <IncompleteNote {...state} />
      <ProgramStats program={program} meta={meta} ls={ls} margin={margin} />
    </>
  );
}
