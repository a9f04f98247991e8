import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchResponseKind } from "../../dispatch/record/DispatchResponseKind";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FaIcon from "../../ui/icons/FaIcon";
import { timeAgo } from "./timeAgo";

/** Who answered, and what. */
export default function TaskResponseList({ dispatch }: { dispatch: Dispatch }) {
  const { taskState } = dispatch;
  const responses = DispatchEventState.eventFilter(dispatch, taskState).sort((a, b) =>
    (a.userName ?? "").localeCompare(b.userName ?? ""),
  );
  if (responses.length === 0) return null;
  return (
    <section className="fade-in">
      <h3>
        <FormattedMessage id="dispatch.task-state" defaultMessage="Responses" />
      </h3>
      {responses.map(({ userId, userName, createdAt, updatedAt, payload }) => (
        <div key={userId} className="event-row">
          <UserAvatar id={userId} size={35} profilePopup />
          <span>
            <bdi>{UserService.displayName(userName)}</bdi>
            <small className="text-muted">{timeAgo(createdAt ?? updatedAt)}</small>
          </span>
          <ResponseText kind={taskState} payload={payload} />
        </div>
      ))}
    </section>
  );
}

function ResponseText({ kind, payload }: { kind?: string | null; payload?: string | null }) {
  if (kind === DispatchResponseKind.Confirm) return <FaIcon icon="fal fa-check" />;
  if (kind !== DispatchResponseKind.Answer) return null;
  switch (payload) {
    case "yes":
      return <FormattedMessage id="dispatch.response.yes" defaultMessage="Yes" />;
    case "no":
      return <FormattedMessage id="dispatch.response.no" defaultMessage="No" />;
    case "undecided":
      return <FormattedMessage id="dispatch.response.was-undecided" defaultMessage="Undecided" />;
    default:
      return null;
  }
}
