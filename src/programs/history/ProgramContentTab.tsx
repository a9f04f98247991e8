import { dayjs, machineFormat } from "../../core/support/dates/dates";
import ScrollArea from "../../ui/layout/ScrollArea";
import ProgramDayDialog from "../dayDialog/ProgramDayDialog";
import ProgramDaysGrid from "./ProgramDaysGrid";
import type { ProgramTabProps } from "./ProgramTabs";

export default function ProgramContentTab({ program, meta, ls, state, margin, opened }: ProgramTabProps) {
  return (
    <ScrollArea margin={margin}>
      <ProgramDaysGrid
        program={program}
        meta={meta}
        kind="content"
        opened={opened.day}
        show={(date) => opened.openDay(machineFormat(date))}
      />
      {opened.day && (
        <ProgramDayDialog
          open
          animate
          date={dayjs(opened.day)}
          programs={[program]}
          dispatches={{ [program.id!]: ls }}
          state={state}
          onClose={opened.close}
        />
      )}
    </ScrollArea>
  );
}
