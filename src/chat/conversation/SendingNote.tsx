import { FormattedMessage } from "react-intl";
import TextLink from "../../ui/buttons/TextLink";
import { type SendMessage, SendQueue } from "../transport/SendQueue";

/** Says under a message that the server did not take it yet. */
export default function SendingNote({ message }: { message: SendMessage }) {
  // The first attempts fail when a phone changes its network; they need no word.
  const lost = message.files.find(({ hasFailed }) => hasFailed);
  const isStopped = message.state === "refused" || lost;
  const reason = lost?.reason ?? message.reason;
  if (message.attempts < 2 && !isStopped) return null;
  return (
    <div role="alert" className="chat-footer late">
      {reason ? (
        <>
          <FormattedMessage id="dispatch.comment-unsent" defaultMessage="Not sent" />: {reason}
        </>
      ) : (
        <FormattedMessage id="chat.not-sent" defaultMessage="Not sent yet" />
      )}
      {" · "}
      <TextLink onClick={() => SendQueue.retry(message.id)}>
        <FormattedMessage id="button.try-again" defaultMessage="Try again" />
      </TextLink>
      {isStopped && (
        <>
          {" · "}
          <TextLink onClick={() => SendQueue.withdraw(message.id)}>
            <FormattedMessage id="button.discard" defaultMessage="Discard" />
          </TextLink>
        </>
      )}
    </div>
  );
}
