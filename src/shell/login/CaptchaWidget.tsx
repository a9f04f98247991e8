import { Box } from "@mui/material";
import { useEffect } from "react";
import { DomUtils } from "../../core/support/platform/DomUtils";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";
import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "../../ui/loading/LoadFailed";

declare global {
  interface Window {
    /** Names that the captcha service calls. */
    onCaptchaSubmit?: (answer: string) => void;
    onCaptchaExpired?: () => void;
    grecaptcha?: { render?: (element: Element) => unknown };
  }
}

type Props = { onPassed: (isPassed: boolean) => void };

/** Tells people from programs on the web; the phone client needs no proof. */
export default function CaptchaWidget({ onPassed }: Props) {
  const isNeeded = Platform.isWeb && settings.CAPTCHA_SCRIPT !== "";
  // biome-ignore lint/correctness/useExhaustiveDependencies: the phone's answer never changes
  useEffect(() => {
    if (!isNeeded) onPassed(true);
  }, []);
  return isNeeded ? <Captcha onPassed={onPassed} /> : null;
}

function Captcha({ onPassed }: Props) {
  const { error, retry } = useLatest(async () => {
    window.onCaptchaSubmit = () => onPassed(true);
    window.onCaptchaExpired = () => onPassed(false);
    await DomUtils.loadScript(settings.CAPTCHA_SCRIPT);
    // The service fills the widgets that it finds when it loads; one that is shown later has to be handed over.
    const widget = document.querySelector(".g-recaptcha:empty");
    if (widget) window.grecaptcha?.render?.(widget);
  }, []);

  if (error) return <LoadFailed onRetry={retry} />;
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
