import { say } from "../../locales/say";
import ScrollArea from "../../ui/layout/ScrollArea";
import Empty from "../../ui/loading/Empty";
import ProgramEnrolmentTable from "./ProgramEnrolmentTable";
import ProgramQueryLoader from "./ProgramQueryLoader";
import type { TabContentProps } from "./TabContentProps";

/** All programs that a member was ever enrolled in. */
export default function AdminProgramsTab({ margin, id }: TabContentProps) {
  return (
    <ScrollArea margin={margin}>
      <ProgramQueryLoader query={`given user [${id}]`}>
        {(enrolments) =>
          enrolments.length > 0 ? (
            <ProgramEnrolmentTable ls={enrolments} />
          ) : (
            <Empty icon="clipboard-list" title={say("programs.none", "No programs")} />
          )
        }
      </ProgramQueryLoader>
    </ScrollArea>
  );
}
