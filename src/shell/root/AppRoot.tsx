import { CacheProvider } from "@emotion/react";
import { lazy, Suspense, useState } from "react";
import { RawIntlProvider } from "react-intl";
import { BrowserRouter, HashRouter } from "react-router";
import { DesktopNotifier } from "../../core/device/DesktopNotifier";
import { SessionOwner } from "../../core/server/SessionOwner";
import { useSession } from "../../core/server/useSession";
import { LanguageService } from "../../core/start/LanguageService";
import { deviceRoom } from "../../core/support/storage/deviceRoom";
import "../../core/support/platform/historySteps";
import type { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { useStore } from "../../core/support/state/Store";
import { retriable } from "../../ui/loading/retriable";
import NavigationRequests from "../chrome/NavigationRequests";
import type { RouteEntry } from "../routes/RouteEntry";
import AppErrorBoundary from "./AppErrorBoundary";
import Screens from "./Screens";
import { ThemeBuilder } from "./ThemeBuilder";
import { useSpeech } from "./useSpeech";

const NoRoomNotice = lazy(retriable(() => import("./NoRoomNotice")));
const PersonChangeDialog = lazy(retriable(() => import("../login/PersonChangeDialog")));

type Props = {
  target: PlatformTarget;
  /** The signed-in screens of the target. */
  routes: readonly RouteEntry[];
};

/** The root of both clients. */
export default function AppRoot({ target, routes }: Props) {
  const [startLanguage] = useState(() => {
    Platform.initialize(target);
    document.body.style.fontFamily = ThemeBuilder.fontName();
    DesktopNotifier.Instance.init();
    return LanguageService.currentLanguage();
  });
  const speech = useSpeech(startLanguage);
  const hasRoom = useStore(deviceRoom);
  // The phone's shell opens the page from a file, whose address can't change.
  const Router = Platform.isMobile ? HashRouter : BrowserRouter;
  return (
    <AppErrorBoundary>
      <Router>
        <NavigationRequests />
        {speech && (
          <RawIntlProvider value={speech.texts}>
            <CacheProvider value={speech.styles}>
              <Suspense>
                <div className={Platform.isMobile ? "unselectable" : undefined}>
                  <Screens session={routes} />
                </div>
                <PersonChangeQuestion />
                {!hasRoom && (
                  <Suspense>
                    <NoRoomNotice />
                  </Suspense>
                )}
              </Suspense>
            </CacheProvider>
          </RawIntlProvider>
        )}
      </Router>
    </AppErrorBoundary>
  );
}

/** Links can come on any screen. */
function PersonChangeQuestion() {
  useSession();
  const { question } = SessionOwner.Instance;
  return (
    question && (
      <Suspense>
        <PersonChangeDialog {...question} />
      </Suspense>
    )
  );
}
