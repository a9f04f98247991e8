import { calcMetaData } from "../../core/programs/programDays";
import { machineFormat } from "../../core/support/dates/dates";
import { useDispatches } from "../../dispatch/service/useDispatches";
import type { TabContentProps } from "../../people/profile/TabContentProps";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import LoadFailed from "../../ui/loading/LoadFailed";
import ProgramStats from "../history/ProgramStats";
import { type MemberProgram, useProgramList } from "../services/useProgramList";

/** How somebody does in the program that the reader follows. */
export default function ProgramTab({ margin, id }: TabContentProps) {
  const { data: programs, error, retry } = useProgramList();
  const program = programs?.at(-1);
  const { data: ls, ...state } = useDispatches({ query: program && programQuery(program, id) });
  if (!programs && error) return <LoadFailed error={error} onRetry={retry} />;
  if (!program?.startDate) return null;
  return (
    <div className="mx-2">
      <h2>{program.name}</h2>
      <IncompleteNote {...state} />
      <ProgramStats program={program} meta={calcMetaData(program)} ls={ls} margin={margin} />
    </div>
  );
}

const programQuery = ({ startDate, duration }: MemberProgram, userId: string) =>
  startDate && `given user [${userId}], all trackers from ${machineFormat(startDate)} to +${duration} days`;
