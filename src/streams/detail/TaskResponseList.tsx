import { FormattedMessage } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchResponseKind } from "../../dispatch/record/DispatchResponseKind";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";
import { DispatchService } from "../../dispatch/service/DispatchService";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/avatars/UserAvatar";
import { DispatchDialogs } from "../../ui/embedded";
import FaIcon from "../../ui/icons/FaIcon";
import { useCardDialogs } from "../cards/CardDialogs";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import { timeAgo } from "./timeAgo";

/** Who answered, and what. An answer that is an entry of its own opens by its writer's name. */
export default function TaskResponseList({ dispatch }: { dispatch: Dispatch }) {
  const { taskState } = dispatch;
  const { open, dialog } = useCardDialogs();
  const responses = DispatchEventState.eventFilter(dispatch, taskState).sort((a, b) =>
    (a.userName ?? "").localeCompare(b.userName ?? ""),
  );
  const isOfEntries = taskState === DispatchResponseKind.Response;
  const readable = useReadable(isOfEntries ? responses.flatMap(({ payload }) => payload || []) : []);
  if (responses.length === 0) return null;
  const openEntry = (id: string) =>
    open((close) => <DispatchDialogs dispatchId={id} action={DispatchDisplayAction.Open} onClose={close} />);
  return (
    <section className="fade-in">
      <h3>
        <FormattedMessage id="dispatch.task-state" defaultMessage="Responses" />
      </h3>
      {responses.map(({ userId, userName, createdAt, updatedAt, payload }) => {
        const writer = (
          <>
            <bdi>{UserService.displayName(userName)}</bdi>
            <small className="text-muted">{timeAgo(createdAt ?? updatedAt)}</small>
          </>
        );
        return (
          <div key={userId} className="event-row">
            <UserAvatar id={userId} size={35} profilePopup />
            {payload && readable.includes(payload) ? (
              <button type="button" className="plain-button" onClick={() => openEntry(payload)}>
                {writer}
              </button>
            ) : (
              <span>{writer}</span>
            )}
            <ResponseText kind={taskState} payload={payload} />
          </div>
        );
      })}
      {dialog}
    </section>
  );
}

/** Which of these dispatches the signed-in person may see: others would seem to be deleted. */
function useReadable(ids: readonly string[]): readonly (string | null)[] {
  const ask = async () => {
    if (ids.length === 0) return [];
    const question = `given dispatch [${ids}], all security from all time`;
    const { data } = await DispatchService.Instance.states(question, ids.length);
    return data.dispatches?.entries?.map(({ id }) => id) ?? [];
  };
  const { data = [] } = useLatest(ask, [String(ids)], { keep: true });
  return data;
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
