import { useState } from "react";
import { FormattedMessage } from "react-intl";
import Empty from "../../ui/components/Empty";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import ScrollArea from "../../ui/components/ScrollArea";
import type { ProgramEnrolment } from "./ProgramEnrolment";
import ProgramEnrolmentTable from "./ProgramEnrolmentTable";
import ProgramQueryLoader from "./ProgramQueryLoader";
import type { TabContentProps } from "./TabContentProps";
import { useAttempts } from "./useAttempts";

/** All programs that a member was ever enrolled in. */
export default function AdminProgramsTab({ margin, id }: TabContentProps) {
  const { attempt, hasFailed, fail, retry } = useAttempts();
  const [enrolments, setEnrolments] = useState<ProgramEnrolment[]>();
  return (
    <ScrollArea margin={margin}>
      <ProgramQueryLoader
        key={attempt}
        query={`given user [${id}]`}
        onResults={setEnrolments}
        onError={fail}
      />
      {!enrolments && (hasFailed ? <LoadFailed onRetry={retry} /> : <ListSkeleton shape="line" />)}
      <ProgramEnrolmentTable ls={enrolments ?? []} />
      {enrolments?.length === 0 && (
        <Empty
          icon="clipboard-list"
          title={<FormattedMessage id="programs.none" defaultMessage="No programs" />}
        />
      )}
    </ScrollArea>
  );
}
