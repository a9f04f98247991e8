import { Alert, Box, Typography } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { useLatest } from "../../core/support/state/useLatest";
import { findLostWork, type LostWork } from "../../core/unfinished/lostWork";

const kinds: Record<LostWork["kind"], { id: string; defaultMessage: string }> = {
  message: { id: "unfinished.message", defaultMessage: "Message" },
  comment: { id: "unfinished.comment", defaultMessage: "Comment" },
  dispatch: { id: "unfinished.dispatch", defaultMessage: "Entry" },
  schedule: { id: "unfinished.schedule", defaultMessage: "Schedule" },
  task: { id: "unfinished.task", defaultMessage: "Task" },
  record: { id: "unfinished.record", defaultMessage: "Changes" },
  action: { id: "unfinished.action", defaultMessage: "Reaction" },
};

const mostShown = 5;

type Props = {
  /** Somebody whose sign-in has ended. Whoever reads this may be another person: their words stay hidden. */
  leftBy?: string;
};

/** Names what goes with the sign-out, if there is something. */
export default function LostWorkList({ leftBy }: Props) {
  const { formatMessage } = useIntl();
  const { data: lost = [] } = useLatest(findLostWork, []);
  if (lost.length === 0) return null;
  return (
    <Alert
      severity="warning"
      sx={{ mb: 3, textAlign: "start", "& .MuiAlert-message": { flex: 1, minWidth: 0 } }}
    >
      {leftBy ? (
        <FormattedMessage
          id="person-change.left"
          defaultMessage="{from} was signed in here and has left something that is not sent yet. It is lost if you sign in."
          values={{ from: leftBy }}
        />
      ) : (
        <FormattedMessage
          id="outbox.sign-out"
          defaultMessage="Some of what you wrote is not sent yet. It is lost if you log out now."
        />
      )}
      <Box component="ul" sx={{ listStyle: "none", m: 0, mt: 1, p: 0 }}>
        {lost.slice(0, mostShown).map(({ id, kind, text, writtenAt }) => (
          <Box component="li" key={id} sx={{ py: 0.5 }}>
            {!leftBy && (
              <Typography variant="inherit" noWrap dir="auto" sx={{ fontWeight: 700 }}>
                {text}
              </Typography>
            )}
            <small>
              {formatMessage(kinds[kind])} · {dayjs(writtenAt).fromNow()}
            </small>
          </Box>
        ))}
      </Box>
      {lost.length > mostShown && (
        <FormattedMessage
          id="unfinished.more"
          defaultMessage="and {count} more"
          values={{ count: lost.length - mostShown }}
        />
      )}
    </Alert>
  );
}
