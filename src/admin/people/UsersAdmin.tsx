import { useEffect, useState } from "react";
import { Log } from "../../core/support/Log";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { AdminUserService } from "../../people/users/AdminUserService";
import { GroupMembershipService } from "../../people/users/GroupMembershipService";
import { UserLabelService } from "../../people/users/UserLabelService";
import type { UserRecord } from "../../people/users/UserRecord";
import AdminModelView from "../frame/AdminModelView";
import { usePageName } from "../frame/pageName";
import { usePagePlace } from "../frame/pagePlaces";
import { unsavedWork } from "../frame/unsavedWork";
import { useSelectedRecord } from "../frame/useSelectedRecord";
import UserSearchList from "./search/UserSearchList";
import type { UserQuestion } from "./search/userListQuery";
import { userPage } from "./user/userPage";
import "../frame/frame.css";

/** The console's page of all people of the org. */
export default function UsersAdmin() {
  const [{ selected, tab, question }, moveTo] = usePagePlace<{ question: UserQuestion }>("users");
  const [marked, setMarked] = useState<UserRecord>();
  const { retry, ...shown } = useSelectedRecord(AdminUserService.Instance, selected, userPage);
  const name = shown.record?.view.name ?? (marked?.id === selected ? marked?.name : undefined);

  // A person's record names their groups and labels. A save that is under way knows more than this reading.
  const readAnew = useStableCallback(() => {
    if (shown.draft) shown.draft.readAnew().catch(Log.error);
    else retry();
  });
  useEffect(() => {
    const leave = [GroupMembershipService.Instance, UserLabelService.Instance].map((service) =>
      service.listen(readAnew),
    );
    return () => {
      for (const stop of leave) stop();
    };
  }, [readAnew]);

  const select = async (user?: UserRecord) => {
    if (user?.id === selected || !(await unsavedWork.mayLeave())) return;
    setMarked(user);
    moveTo({ selected: user?.id });
  };

  return (
    <div className="entity-page">
      <section className="model-list">
        <UserSearchList
          title={usePageName()}
          selected={selected}
          onSelect={select}
          start={question}
          onAsk={(asked) => moveTo({ question: asked })}
        />
      </section>
      <AdminModelView
        {...shown}
        retry={retry}
        page={userPage}
        model={AdminUserService.Instance}
        name={name ?? undefined}
        tab={tab}
        onTab={(next) => moveTo({ tab: next })}
        onClose={() => select()}
      />
    </div>
  );
}
