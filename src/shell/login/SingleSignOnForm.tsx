/*
 * Offers one button that leads to the login provider and follows the attempt until it is answered,
 * given up or refused. On mobile the provider opens in the in-app browser, whose addresses are
 * read by SingleSignOnUrl until one holds a code and an e-mail address; these go to
 * SessionService. Elsewhere the provider replaces this page, and the form has no further part in
 * the answer.
 */
import { Alert, Box, Button } from "@mui/material";
import { useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { SessionService } from "../../core/server/SessionService";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";
import { useStore } from "../../core/support/state/Store";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { providerSignOut } from "./providerSignOut";
import { SingleSignOnUrl } from "./SingleSignOnUrl";

/** Signs in at the edition's own login provider, in the in-app browser or in place of this page. */
export default function SingleSignOnForm() {
  // Undefined before an attempt and after one that was given up. "running" puts the spinner in
  // place of the button; "refused" shows the alert with the button below it.
  const [attempt, setAttempt] = useState<"running" | "refused">();
  // While an earlier sign-out at the provider is under way, the button shows as loading and can't
  // be pressed.
  const isSigningOut = useStore(providerSignOut);

  // Whoever comes back from the provider by the back button finds the page as it was left.
  useEffect(() => {
    // A browser can restore a page with its state intact, which would leave the spinner of
    // "running" standing with no button to press.
    const offerAgain = () => setAttempt(undefined);
    window.addEventListener("pageshow", offerAgain);
    return () => window.removeEventListener("pageshow", offerAgain);
  }, []);

  const handleClick = () => {
    const address = SingleSignOnUrl.buildUrl();
    setAttempt("running");
    if (!Platform.isMobile) {
      NativeBridge.replaceUrl(address);
      return;
    }
    // Belongs to this one click and is a plain variable, since both callbacks need its value at
    // once and not after the next render.
    let isAnswered = false;
    NativeBridge.openUrl(address, false, false);
    NativeBridge.registerBrowserCallback(
      ({ url }) => {
        const answer = SingleSignOnUrl.readAnswer(url);
        // Pages on the way to the answer are passed over, and once an answer was taken, further
        // ones are ignored, so the code is submitted only once per attempt.
        if (!answer || isAnswered) return;
        isAnswered = true;
        // Only a failure changes the attempt; after a success the spinner stays for as long as the
        // form is shown.
        SessionService.Instance.submitCodeAsync(answer.code, answer.email).catch((failure) => {
          Log.error(failure);
          setAttempt("refused");
        });
        // Comes after isAnswered is set: the closing can reach the exit callback below, which
        // would otherwise bring the button back while the code is still being checked.
        NativeBridge.closeBrowser();
      },
      () => isAnswered || setAttempt(undefined),
    );
  };

  return (
    <Box sx={{ display: "grid", justifyItems: "center", gap: 2, py: 4 }}>
      {attempt === "refused" && (
        <Alert severity="error">
          <FormattedMessage
            id="login.not-confirmed"
            defaultMessage="The sign-in was not confirmed. Please try again."
          />
        </Alert>
      )}
      {attempt === "running" ? (
        <LoadingSpinner sending circle size={40} />
      ) : (
        <Button variant="contained" size="large" loading={isSigningOut} onClick={handleClick}>
          <FormattedMessage id="login.dravik" defaultMessage="Login with Dravik id" />
        </Button>
      )}
    </Box>
  );
}
