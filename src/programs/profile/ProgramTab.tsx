import { useState } from "react";
import { calcMetaData } from "../../core/programs/programDays";
import { machineFormat } from "../../core/support/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchSourceHOC from "../../dispatch/service/DispatchSourceHOC";
import type { TabContentProps } from "../../people/profile/TabContentProps";
import LoadFailed from "../../ui/components/LoadFailed";
import ProgramStats from "../history/ProgramStats";
import { useProgramList } from "../services/useProgramList";

/** How somebody does in the program that the reader follows. */
export default function ProgramTab({ margin, id }: TabContentProps) {
  const { data: programs, error, retry } = useProgramList();
  const [ls, setLs] = useState<Dispatch[]>();
  if (!programs && error) return <LoadFailed error={error} onRetry={retry} />;
  const program = programs?.at(-1);
  if (!program?.startDate) return null;
  const query = `given user [${id}], all trackers from ${machineFormat(program.startDate)} to +${program.duration} days`;
  return (
    <div className="mx-2">
      <DispatchSourceHOC query={query} id={query} limit={1000} onData={setLs} />
      <h2>{program.name}</h2>
      <ProgramStats program={program} meta={calcMetaData(program)} ls={ls} margin={margin} />
    </div>
  );
}
