import { Box, Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";

type DraftNoticeProps = {
  /** When the draft was written; nothing while there is none. */
  writtenAt?: number;
  onDiscard: () => void;
};

/** Says at the top of a form that it goes on with what somebody had begun earlier, and lets them begin anew. */
export default function DraftNotice({ writtenAt, onDiscard }: DraftNoticeProps) {
  const [time, setTime] = useState(() => writtenAt && dayjs(writtenAt).fromNow());
  // What is written from now on was not there before.
  if (time && !writtenAt) setTime(undefined);
  if (!time) return null;
  return (
    <Box
      role="status"
      sx={{
        display: "flex",
        alignItems: "center",
        justifyContent: "space-between",
        color: "var(--ink-soft)",
        typography: "body2",
      }}
    >
      <FormattedMessage id="dispatch.draft" defaultMessage="Draft · {time}" values={{ time }} />
      <Button size="small" onClick={onDiscard}>
        <FormattedMessage id="dispatch.discard" defaultMessage="Discard changes" />
      </Button>
    </Box>
  );
}
