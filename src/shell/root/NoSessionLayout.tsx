import { Box, ThemeProvider } from "@mui/material";
import { lazy, type ReactNode, Suspense, useEffect, useMemo, useState } from "react";
import { useLocation } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import { useSession } from "../../core/server/useSession";
import { BrandConfig } from "../../core/support/BrandConfig";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { LocalStore } from "../../core/support/LocalStore";
import { StorageKeys } from "../../core/support/StorageKeys";
import { BackgroundImages } from "./BackgroundImages";
import { ThemeBuilder } from "./ThemeBuilder";

const AppTopBar = lazy(() => import("../chrome/AppTopBar"));

/** The colours in which the org was last seen on this device. */
function storedLook() {
  const store = LocalStore.Instance;
  const primary = store.getOrgItem(StorageKeys.primaryColor, "#666");
  const secondary = store.getOrgItem(StorageKeys.secondaryColor, "#666");
  const isDark = store.getOrgItem(StorageKeys.colorTheme, BrandConfig.Light) === BrandConfig.Dark;
  return { primary, isDark, theme: ThemeBuilder.createTheme(primary, secondary) };
}

/** The frame of the screens that need no session. */
export default function NoSessionLayout({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  const [{ primary, isDark, theme }] = useState(storedLook);
  const hasCredentials = useSession().hasCredentials();
  const background = useMemo(() => BackgroundImages.backgroundNoSession(pathname), [pathname]);

  useEffect(() => {
    const later = setTimeout(() => NativeBridge.setStatusBarColor(primary, isDark));
    return () => clearTimeout(later);
  }, [primary, isDark]);

  return (
    <ThemeProvider theme={theme}>
      <Box style={background} sx={{ minHeight: LayoutMetrics.fullHeight(), bgcolor: "background.default" }}>
        {hasCredentials && (
          <Suspense>
            <AppTopBar primary profile theme={theme} />
          </Suspense>
        )}
        <Box component="main" className={hasCredentials ? undefined : "interactive"}>
          {children}
        </Box>
      </Box>
    </ThemeProvider>
  );
}
