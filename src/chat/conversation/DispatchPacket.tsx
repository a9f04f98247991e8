import { useEffect, useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatchFlags } from "../../dispatch/record/LocalDispatchFlags";
import { localDay } from "../../dispatch/record/localDay";
import { useDispatchAnswers } from "../../dispatch/service/useDispatchAnswers";
import AttachmentLayout from "../../streams/cards/AttachmentLayout";
import { DispatchDisplayAction } from "../../streams/cards/DispatchDisplayAction";
import TapArea from "../../streams/cards/TapArea";
import { pressable } from "../../ui/buttons/pressable";
import { DispatchDialogs } from "../../ui/embedded";
import ConfirmDeleteButton from "../../ui/forms/ConfirmDeleteButton";
import FaIcon from "../../ui/icons/FaIcon";
import { notices } from "../../ui/notices/notices";
import RichTextView from "../../ui/text/RichTextView";
import type { Packet } from "../transport/Packet";
import type { ChatPanel } from "./ChatPanel";
import { readNotification } from "./notification";

type Props = { packet: Packet; panel: ChatPanel; translated?: string };

/** Milliseconds that the platform may take to find what the news are about. */
const findingTime = 60_000;

/** News of a dispatch: somebody liked it, commented on it, or wrote it. */
export default function DispatchPacket({ packet, panel, translated }: Props) {
  const { dispatchId, event, icon, text } = useMemo(() => readNotification(packet), [packet]);
  const { data } = useDispatchAnswers({ it: { query: dispatchId && `id:${dispatchId}` } });
  const answer = data?.it;
  const dispatch = answer?.dispatches[0];
  // An answer of the first minute says nothing, also later: whoever comes back has it until the next one is there.
  const isLate =
    (answer?.readAt ?? 0) - packet.time > findingTime || LocalDispatchFlags.isDeleted(dispatchId);
  const isGone = answer?.dispatches.length === 0 && isLate;
  const [isOpen, setOpen] = useState(false);
  const goTo = useNavigate();

  // News of something that is gone clean themselves up.
  useEffect(() => {
    if (isGone) void panel.cleanUp(packet);
  }, [isGone, panel, packet]);
  const open = () => (event === "inbox" ? goTo(`/${AppContext.orgId}/chat/inbox`) : setOpen(true));
  const remove = () =>
    panel
      .deletePacket(packet)
      .catch((failure) =>
        notices.fail(failure, { id: "chat.delete-failed", defaultMessage: "Error deleting message" }),
      );

  if (isGone) return null;
  return (
    <article className="dispatch-packet">
      <div className="dispatch-packet-top">
        <div className="dispatch-packet-link" {...(dispatchId && pressable(open))}>
          {dispatchId && (
            <span className="visually-hidden">
              <FormattedMessage id="chat.open-dispatch" defaultMessage="Open" />
            </span>
          )}
          <FaIcon icon={icon} className="text-muted" />
          {dispatch && dayjs(localDay(dispatch)).format("ll")}
        </div>
        <ConfirmDeleteButton variant="button" onDelete={remove} />
      </div>
      <TapArea className="dispatch-packet-text" onClick={dispatchId ? open : undefined}>
        <RichTextView text={translated ?? text} linebreak linkify videos={false} />
      </TapArea>
      {dispatch && event !== "comment" && event !== "like" && (
        <AttachmentLayout dispatch={dispatch} onClick={open} allowClick={false} allowVideo={false} />
      )}
      {dispatchId && <Dates dispatch={dispatch} />}
      {isOpen && (
        <DispatchDialogs
          dispatchId={dispatchId}
          dispatch={dispatch}
          action={DispatchDisplayAction.Open}
          onClose={() => setOpen(false)}
        />
      )}
    </article>
  );
}

function Dates({ dispatch }: { dispatch?: Dispatch }) {
  if (!dispatch)
    return (
      <small className="text-muted">
        <FormattedMessage id="loading" defaultMessage="Loading" />
      </small>
    );
  const { createdAt, updatedAt, when } = dispatch;
  const isUpdated = Boolean(updatedAt) && updatedAt !== createdAt;
  if (!isUpdated && dayjs(createdAt).isSame(when, "day")) return null;
  return (
    <small className="text-muted">
      {isUpdated ? (
        <FormattedMessage id="dispatch.updated" defaultMessage="updated" />
      ) : (
        <FormattedMessage id="dispatch.posted" defaultMessage="posted" />
      )}{" "}
      {dayjs(updatedAt || createdAt).format("ll")}
    </small>
  );
}
