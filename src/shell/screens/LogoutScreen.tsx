import { Alert, Button, Stack, Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { useNavigate } from "react-router";
import { useLatest } from "../../core/support/useLatest";
import { signOut } from "../login/signOut";
import Centered from "./Centered";

export default function LogoutScreen() {
  const navigate = useNavigate();
  const { data: unsent = 0 } = useLatest(countUnsent, []);
  return (
    <Centered>
      <Typography component="h1" variant="h1" gutterBottom>
        Logout
      </Typography>
      {unsent > 0 && (
        <Alert severity="warning" sx={{ mb: 2, textAlign: "start" }}>
          <FormattedMessage
            id="outbox.sign-out"
            defaultMessage="Some of what you wrote is not sent yet. It is lost if you log out now."
          />
        </Alert>
      )}
      <Typography color="textSecondary" dir="auto" sx={{ mb: 4 }}>
        Are you sure?
      </Typography>
      <Stack direction="row" spacing={1.5} sx={{ justifyContent: "center" }}>
        {/* Without a session the shell gives way to the sign-in page, which waits for the sign-out to end. */}
        <Button variant="contained" onClick={() => signOut()}>
          Yes
        </Button>
        <Button variant="outlined" onClick={() => navigate(-1)}>
          No, cancel
        </Button>
      </Stack>
    </Centered>
  );
}

/** Without network, a part that was not needed yet can't say what it keeps. */
async function countUnsent(): Promise<number> {
  const counts = await Promise.allSettled([
    import("../../core/outbox/Outbox").then(({ Outbox }) => Outbox.Instance.countWaiting()),
    import("../../streams/editor/drafts").then(({ countDrafts }) => countDrafts()),
    import("../../programs/schedules/keptEdits").then(({ countEdits }) => countEdits()),
  ]);
  return counts.reduce((sum, count) => sum + (count.status === "fulfilled" ? count.value : 0), 0);
}
