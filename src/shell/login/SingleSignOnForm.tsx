import { Box, Button } from "@mui/material";
import { useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { SessionService } from "../../core/server/SessionService";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/Platform";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import { SingleSignOnUrl } from "./SingleSignOnUrl";

/** Signs in at the edition's own login provider, in the in-app browser or in place of this page. */
export default function SingleSignOnForm() {
  const [isUsed, setUsed] = useState(false);

  const handleClick = () => {
    setUsed(true);
    const address = SingleSignOnUrl.buildUrl();
    if (!Platform.isMobile) {
      NativeBridge.replaceUrl(address);
      return;
    }
    let answered = false;
    NativeBridge.openUrl(address, false, false);
    NativeBridge.registerBrowserCallback(({ url }) => {
      const answer = SingleSignOnUrl.readAnswer(url);
      if (!answer || answered) return;
      answered = true;
      SessionService.Instance.submitCodeAsync(answer.code, answer.email).catch((failure) => {
        Log.error(failure);
        setUsed(false);
      });
      NativeBridge.closeBrowser();
    });
  };

  return (
    <Box sx={{ display: "grid", justifyItems: "center", py: 4 }}>
      {isUsed ? (
        <LoadingSpinner sending circle size={40} />
      ) : (
        <Button variant="contained" size="large" onClick={handleClick}>
          Login with Dravik id
        </Button>
      )}
    </Box>
  );
}
