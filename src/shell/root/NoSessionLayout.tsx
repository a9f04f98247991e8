/*
 * Draws its children on a background picked by the address, in the colours that storedLook reads
 * from the device. Credentials decide the rest: with them, a top bar joins the content once its
 * code has arrived; without them, the content itself leaves room for the safe area.
 */
import { Box, ThemeProvider } from "@mui/material";
import { type ReactNode, useEffect, useMemo, useState } from "react";
import { useLocation } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import { useSession } from "../../core/server/useSession";
import { Log } from "../../core/support/Log";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import type AppTopBar from "../chrome/AppTopBar";
import { BackgroundImages } from "./BackgroundImages";
import { storedLook } from "./storedLook";

/** The frame of the screens that need no session. */
export default function NoSessionLayout({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  // Passed as a function, so storage is read and the theme built on the first render only.
  const [{ primary, isDark, theme }] = useState(storedLook);
  const [TopBar, setTopBar] = useState<typeof AppTopBar>();
  const hasCredentials = useSession().hasCredentials();
  const background = useMemo(() => BackgroundImages.backgroundNoSession(pathname), [pathname]);

  // Not a lazy part: the sign-in below must not wait for it.
  useEffect(() => {
    if (!hasCredentials) return;
    // A state setter would call a bare component as an updater, hence the wrapper that returns it.
    // If the import fails, the content simply stays without a bar.
    import("../chrome/AppTopBar").then(
      (module) => setTopBar(() => module.default),
      (failure) => Log.error(failure),
    );
  }, [hasCredentials]);

  useEffect(() => {
    const later = setTimeout(() => NativeBridge.setStatusBarColor(primary, isDark));
    return () => clearTimeout(later);
  }, [primary, isDark]);

  return (
    <ThemeProvider theme={theme}>
      <Box style={background} sx={{ minHeight: LayoutMetrics.fullHeight(), bgcolor: "background.default" }}>
        {hasCredentials && TopBar && <TopBar primary profile theme={theme} />}
        <Box
          component="main"
          className={hasCredentials ? undefined : "interactive"}
          sx={hasCredentials ? undefined : { pt: "var(--safe-area-inset-top)" }}
        >
          {children}
        </Box>
      </Box>
    </ThemeProvider>
  );
}
