import { Box, Button, Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { Link, Navigate } from "react-router";
import { currentSession } from "../../core/server/currentSession";
import { isSamePerson } from "../../core/server/nextSession";
import { SessionService } from "../../core/server/SessionService";
import { Platform } from "../../core/support/platform/Platform";
import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "../../ui/loading/LoadFailed";
import BrandHeader from "../login/BrandHeader";
import StoppedPage from "../login/StoppedPage";

/** Signs in with the address and the PIN of a link, then starts the client anew. */
function followLink(email: string, pin: string): Promise<"ok" | "stayed"> {
  // The PIN works until it is used: neither the history nor whoever asks for the page's address may have it.
  window.history.replaceState(window.history.state, "", Platform.isMobile ? "#/" : "/");
  // The phone's page reloads at its own address.
  return SessionService.Instance.submitCodeAsync(pin, email, Platform.isMobile ? undefined : "/");
}

const isSignedIn = (email: string) =>
  SessionService.Instance.hasCredentials() && isSamePerson(currentSession.state.person, email);

export default function SessionLinkScreen({ id = "", code = "" }: { id?: string; code?: string }) {
  // A failure is an answer, too: a PIN is used once, and never sent again by itself.
  const { data: outcome = "ok", retry } = useLatest(
    () => followLink(id, code).catch((failure) => (failure === "bad pin" ? "refused" : "failed")),
    [id, code],
  );
  if (outcome === "ok")
    return (
      <Typography sx={{ p: 3 }}>
        <FormattedMessage id="loading" defaultMessage="Loading" />
      </Typography>
    );
  // Whoever used the link before, and is signed in by it, has lost nothing. A `Redirect` would take the changed address
  // for one that they chose.
  if (outcome === "stayed" || isSignedIn(id)) return <Navigate to="/" replace />;
  if (outcome === "failed") return <LoadFailed onRetry={retry} />;
  return (
    <Box sx={{ px: 3, pt: { xs: 5, sm: "15vh" } }}>
      <BrandHeader size={72} welcome />
      <StoppedPage
        icon="fas fa-link-slash"
        text={
          <FormattedMessage
            id="session-link.refused"
            defaultMessage="This link doesn't work any more. Sign in to get a new code."
          />
        }
      >
        <Button variant="contained" component={Link} to="/login" replace>
          <FormattedMessage id="session-link.sign-in" defaultMessage="Sign in" />
        </Button>
      </StoppedPage>
    </Box>
  );
}
