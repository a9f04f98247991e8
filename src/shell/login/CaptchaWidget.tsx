import { Box } from "@mui/material";
import { useEffect } from "react";
import { DomUtils } from "../../core/support/DomUtils";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/Platform";
import { settings } from "../../core/support/settings";

declare global {
  interface Window {
    /** Names that the captcha service calls. */
    onCaptchaSubmit?: (answer: string) => void;
    onCaptchaExpired?: () => void;
    grecaptcha?: { render?: (element: Element) => unknown };
  }
}

/** Tells people from programs on the web; the phone client needs no proof. */
export default function CaptchaWidget({ onPassed }: { onPassed: (isPassed: boolean) => void }) {
  const isNeeded = Platform.isWeb && settings.CAPTCHA_SCRIPT !== "";

  // biome-ignore lint/correctness/useExhaustiveDependencies: the service is set up once for as long as it shows
  useEffect(() => {
    if (!isNeeded) {
      onPassed(true);
      return;
    }
    window.onCaptchaSubmit = () => onPassed(true);
    window.onCaptchaExpired = () => onPassed(false);
    DomUtils.loadScript(settings.CAPTCHA_SCRIPT).then(showAgain, (failure) => Log.error(failure));
  }, [isNeeded]);

  if (!isNeeded) return null;
  return (
    <Box sx={{ my: 2 }}>
      <div
        className="g-recaptcha"
        data-sitekey={settings.CAPTCHA_SITE_KEY}
        data-callback="onCaptchaSubmit"
        data-expired-callback="onCaptchaExpired"
      />
    </Box>
  );
}

/** The service fills the widgets that it finds when it loads; one that is shown later has to be handed over. */
function showAgain() {
  const widget = document.querySelector(".g-recaptcha:empty");
  if (widget) window.grecaptcha?.render?.(widget);
}
