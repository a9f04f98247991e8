import { FormattedMessage } from "react-intl";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { DataExporter } from "../../dispatch/export/DataExporter";
import { readAdminUsers } from "../../people/users/readAdminUsers";
import UserListRow from "../../people/users/UserListRow";
import QueryBox from "./QueryBox";
import { userQueryHelp } from "./queryHelp";
import RunState from "./RunState";
import TesterPage from "./TesterPage";
import { useTestRun } from "./useTestRun";

const mostShown = 100;

async function findUsers(query: string) {
  const found = await readAdminUsers(query, mostShown);
  return { users: found?.entries ?? [], hasMore: found?.pageInfo?.hasNextPage };
}

/** Runs queries for people. */
export default function UserQueryPage() {
  const { data, error, isRunning, box, runAgain } = useTestRun(findUsers);
  useBusEvent(EventBus.SystemUserListRefresh, () => {
    if (data) void runAgain();
  });
  return (
    <TesterPage help={userQueryHelp}>
      <QueryBox {...box} export={(format) => DataExporter.userExport(box.query, format)} />
      <div className="query-result">
        <RunState isRunning={isRunning} error={error} />
        {data && (
          <>
            <p className="query-summary">
              <FormattedMessage
                id="admin.testers.records"
                defaultMessage="{count, plural, one {# record} other {# records}}"
                values={{ count: data.users.length }}
              />{" "}
              {data.hasMore && <FormattedMessage id="admin.testers.more" defaultMessage="(more available)" />}
            </p>
            {data.users.map((user) => (
              <UserListRow key={user.id} user={user} />
            ))}
          </>
        )}
      </div>
    </TesterPage>
  );
}
