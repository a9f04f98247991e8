import { useState } from "react";
import type { Dayjs } from "../../core/support/dates";
import ScrollArea from "../../ui/components/ScrollArea";
import ProgramDayDialog from "../dayDialog/ProgramDayDialog";
import ProgramDaysGrid from "./ProgramDaysGrid";
import type { ProgramTabProps } from "./ProgramTabs";

export default function ProgramContentTab({ program, meta, ls, state, margin }: ProgramTabProps) {
  const [date, setDate] = useState<Dayjs>();
  return (
    <ScrollArea margin={margin}>
      <ProgramDaysGrid program={program} meta={meta} kind="content" show={setDate} />
      {date && (
        <ProgramDayDialog
          open
          animate
          date={date}
          programs={[program]}
          dispatches={{ [program.id!]: ls }}
          state={state}
          onClose={() => setDate(undefined)}
        />
      )}
    </ScrollArea>
  );
}
