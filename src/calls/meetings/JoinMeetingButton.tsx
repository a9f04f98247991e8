import { Box, Button } from "@mui/material";
import { type ReactNode, useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates/dates";
import FaIcon from "../../ui/icons/FaIcon";
import { type MeetingStatus, meetingStatus } from "./meetingStatus";

type JoinMeetingButtonProps = {
  /** The room. */
  meetingId: string;
  /** What the meeting is called; else by the button's own title. */
  name?: string;
  title?: string;
  start?: string | null;
  end?: string | null;
};

const checkAgainAfter = 30_000;

/** Leads into a meeting's room, from five minutes before its start to five after its end. */
export default function JoinMeetingButton({
  meetingId,
  title,
  name = title,
  start,
  end,
}: JoinMeetingButtonProps) {
  const status = useMeetingStatus(start, end);
  const icon = <FaIcon icon="fas fa-video" />;
  if (status === "live") {
    return (
      <Box sx={{ textAlign: "center" }}>
        <Button
          variant="contained"
          startIcon={icon}
          component={Link}
          to={`/${AppContext.orgId}/video/${encodeURIComponent(meetingId)}`}
          state={{ name }}
          // Links within a text have another colour, which can't be read on the button's.
          sx={{ "&&&": { color: "primary.contrastText", textDecoration: "none" } }}
        >
          {title || <FormattedMessage id="button.joinMeeting" defaultMessage="Join meeting" />}
        </Button>
      </Box>
    );
  }
  const labels: Record<string, ReactNode> = {
    early: dayjs(start).format("lll"),
    late: <FormattedMessage id="meeting.expired" defaultMessage="Meeting expired" />,
  };
  return (
    <Box sx={{ textAlign: "center" }}>
      <Button variant="contained" startIcon={icon} disabled>
        {labels[status ?? ""] ?? <FormattedMessage id="meeting.pending" defaultMessage="Checking status" />}
      </Button>
    </Box>
  );
}

/** Only an early meeting is looked at again: nobody loses the button that they are about to press. */
function useMeetingStatus(start?: string | null, end?: string | null): MeetingStatus | undefined {
  const [status, setStatus] = useState<MeetingStatus>();
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const check = () => {
      const next = meetingStatus(start, end);
      setStatus(next);
      if (next === "early") timer = setTimeout(check, checkAgainAfter);
    };
    check();
    return () => clearTimeout(timer);
  }, [start, end]);
  return status;
}
