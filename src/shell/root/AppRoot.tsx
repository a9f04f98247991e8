import { Fragment, lazy, Suspense, useEffect, useState } from "react";
import { type IntlShape, RawIntlProvider } from "react-intl";
import { BrowserRouter, HashRouter } from "react-router";
import { DesktopNotifier } from "../../core/device/DesktopNotifier";
import { SessionOwner } from "../../core/server/SessionOwner";
import { useSession } from "../../core/server/useSession";
import { LanguageService } from "../../core/start/LanguageService";
import { deviceRoom } from "../../core/support/deviceRoom";
import { EventBus } from "../../core/support/EventBus";
import "../../core/support/historySteps";
import { Log } from "../../core/support/Log";
import type { PlatformTarget } from "../../core/support/nativeShell";
import { Platform } from "../../core/support/Platform";
import { useStore } from "../../core/support/Store";
import { useBusEvent } from "../../core/support/useBusEvent";
import { whenReachable } from "../../core/support/whenReachable";
import { loadCatalogue } from "../../locales/catalogues";
import { createTexts } from "../../locales/createTexts";
import { speak } from "../../locales/say";
import { retriable } from "../../ui/components/retriable";
import NavigationRequests from "../chrome/NavigationRequests";
import type { RouteEntry } from "../routes/RouteEntry";
import AppErrorBoundary from "./AppErrorBoundary";
import Screens from "./Screens";
import { ThemeBuilder } from "./ThemeBuilder";

const RightToLeft = lazy(() => import("./RightToLeft"));
const NoRoomNotice = lazy(retriable(() => import("./NoRoomNotice")));
const PersonChangeDialog = lazy(retriable(() => import("../login/PersonChangeDialog")));

const isRightToLeft = (language?: string) => language === "ar";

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
  const texts = useTexts(startLanguage);
  const hasRoom = useStore(deviceRoom);
  const Direction = isRightToLeft(texts?.locale) ? RightToLeft : Fragment;
  // The phone's shell opens the page from a file, whose address can't change.
  const Router = Platform.isMobile ? HashRouter : BrowserRouter;
  return (
    <AppErrorBoundary>
      <Router>
        <NavigationRequests />
        {texts && (
          <RawIntlProvider value={texts}>
            <Suspense>
              <Direction>
                <div className={Platform.isMobile ? "unselectable" : undefined}>
                  <Screens session={routes} />
                </div>
                <PersonChangeQuestion />
                {!hasRoom && (
                  <Suspense>
                    <NoRoomNotice />
                  </Suspense>
                )}
              </Direction>
            </Suspense>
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

/** The texts of the language in use. Until those of a new language are there, the earlier ones stay. */
function useTexts(startLanguage: string): IntlShape | undefined {
  const [language, setLanguage] = useState(startLanguage);
  const [texts, setTexts] = useState<IntlShape>();

  useBusEvent(EventBus.SystemLanguage, (_event, code) => setLanguage(code));

  useEffect(() => {
    let isLatest = true;
    let stopWaiting = () => {};
    const load = async (failures: number) => {
      let isWhole = true;
      const orNone = (failure: unknown) => {
        Log.error(failure);
        isWhole = false;
        return {};
      };
      const [own, english] = await Promise.all([
        loadCatalogue(language).catch(orNone),
        loadCatalogue("en").catch(orNone),
      ]);
      if (!isLatest) return;
      document.documentElement.lang = language;
      document.documentElement.dir = isRightToLeft(language) ? "rtl" : "ltr";
      const chosen = createTexts(language, own, english);
      speak(chosen);
      setTexts(chosen);
      // Until then the screens show ids where their texts should be.
      if (!isWhole) stopWaiting = whenReachable(() => load(failures + 1), failures + 1);
    };
    void load(0);
    return () => {
      isLatest = false;
      stopWaiting();
    };
  }, [language]);

  return texts;
}
