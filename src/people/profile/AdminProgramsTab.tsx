import { useState } from "react";
import Empty from "../../ui/components/Empty";
import ScrollArea from "../../ui/components/ScrollArea";
import type { ProgramEnrolment } from "./memberPrograms";
import ProgramEnrolmentTable from "./ProgramEnrolmentTable";
import ProgramQueryLoader from "./ProgramQueryLoader";
import type { TabContentProps } from "./TabContentProps";

/** All programs that a member was ever enrolled in. */
export default function AdminProgramsTab({ margin, id }: TabContentProps) {
  const [enrolments, setEnrolments] = useState<ProgramEnrolment[]>();
  return (
    <ScrollArea margin={margin}>
      <ProgramQueryLoader query={`given user [${id}]`} onResults={setEnrolments} />
      <ProgramEnrolmentTable ls={enrolments ?? []} />
      {enrolments?.length === 0 && <Empty icon="clipboard-list" title="No programs" />}
    </ScrollArea>
  );
}
