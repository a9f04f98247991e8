import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import ConfirmDialog from "../../../ui/forms/structured/ConfirmDialog";
import { useLeaveGuard } from "../../../ui/layout/useLeaveGuard";
import { roomTexts } from "../screen/roomTexts";
import { useVideo } from "./VideoProvider";

/** The meeting ends with its page: whoever would leave somebody alone by a link or a step back is asked first. */
export default function LeaveQuestion() {
  const { connection } = useVideo();
  const [question, setQuestion] = useState<{ answer: (isLeaving: boolean) => void }>();
  const guard = useMemo(
    () => ({
      get exists() {
        const { room } = connection.state;
        return room !== undefined && room.state !== "disconnected" && room.participants.size > 0;
      },
      mayLeave: () => new Promise<boolean>((answer) => setQuestion({ answer })),
    }),
    [connection],
  );
  useLeaveGuard(guard);
  const settle = (isLeaving: boolean) => {
    if (isLeaving) connection.disconnect();
    setQuestion(undefined);
    question?.answer(isLeaving);
  };
  return (
    <ConfirmDialog
      open={question !== undefined}
      action={<FormattedMessage {...roomTexts.end} />}
      onCancel={() => settle(false)}
      onConfirm={() => settle(true)}
    >
      <FormattedMessage id="logout.sure" defaultMessage="Are you sure?" />
    </ConfirmDialog>
  );
}
