import { type ProgramDayEntry, variantFromHandle } from "../../core/programs/ProgramPlan";
import ScrollArea from "../../ui/layout/ScrollArea";
import { useLastingDialog } from "../../ui/layout/thrownPage";
import LessonDialog from "./LessonDialog";
import ProgramDaysGrid from "./ProgramDaysGrid";
import type { ProgramTabProps } from "./ProgramTabs";

export default function ProgramLessonsTab({ program, meta, margin }: ProgramTabProps) {
  const [lessonId, setLessonId] = useLastingDialog<string>("lesson");
  const show = (entry: ProgramDayEntry) => {
    if (variantFromHandle(program, entry.single?.[0]?.variant)) setLessonId(entry.id);
  };
  return (
    <ScrollArea margin={margin}>
      <ProgramDaysGrid
        program={program}
        meta={meta}
        kind="lesson"
        show={(_date, _day, entry) => show(entry)}
      />
      <LessonDialog
        open={lessonId !== undefined}
        id={lessonId}
        schema="lesson"
        close={() => setLessonId(undefined)}
      />
    </ScrollArea>
  );
}
