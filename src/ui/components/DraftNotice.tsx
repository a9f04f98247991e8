/*
 * Shows the age of a draft beside a button that calls `onDiscard`; discarding itself is left to
 * the owner.
 */
import { Box, Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates";

type DraftNoticeProps = { writtenAt: number; onDiscard: () => void };

/** Says that somebody goes on with what they had begun, and lets them begin anew. */
export default function DraftNotice({ writtenAt, onDiscard }: DraftNoticeProps) {
  // Worked out once, when the notice is mounted. The words stay the same while it is shown, even
  // if `writtenAt` changes; a new time needs a new mount.
  const [time] = useState(() => dayjs(writtenAt).fromNow());
  return (
    <Box
      role="status"
      sx={{
        display: "flex",
        alignItems: "center",
        justifyContent: "space-between",
        color: "var(--ink-soft)",
        fontSize: 13,
      }}
    >
      <FormattedMessage id="dispatch.draft" defaultMessage="Draft · {time}" values={{ time }} />
      <Button size="small" onClick={onDiscard}>
        <FormattedMessage id="dispatch.discard" defaultMessage="Discard changes" />
      </Button>
    </Box>
  );
}
