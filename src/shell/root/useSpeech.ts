import createCache, { type EmotionCache } from "@emotion/cache";
import { useEffect, useState } from "react";
import type { IntlShape } from "react-intl";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { Log } from "../../core/support/Log";
import { whenReachable } from "../../core/support/timing/whenReachable";
import { loadCatalogue } from "../../locales/catalogues";
import { createTexts } from "../../locales/createTexts";
import { speak } from "../../locales/say";

const isRightToLeft = (language: string) => language === "ar";
const leftToRight = createCache({ key: "css" });

async function loadStyles(language: string): Promise<EmotionCache> {
  return isRightToLeft(language) ? (await import("./rightToLeft")).rightToLeft : leftToRight;
}

/** How the client speaks: its texts, and its styles for the side on which they begin. */
type Speech = { texts: IntlShape; styles: EmotionCache };

/** The speech of the language in use. Until that of a new one is there, the earlier one stays. */
export function useSpeech(startLanguage: string): Speech | undefined {
  const [language, setLanguage] = useState(startLanguage);
  const [speech, setSpeech] = useState<Speech>();

  useBusEvent(EventBus.SystemLanguage, (_event, code) => setLanguage(code));

  useEffect(() => {
    let isLatest = true;
    let stopWaiting = () => {};
    const load = async (failures: number) => {
      let isWhole = true;
      const orElse = <Part>(part: Promise<Part>, standIn: Part) =>
        part.catch((failure) => {
          Log.error(failure);
          isWhole = false;
          return standIn;
        });
      const [own, english, styles] = await Promise.all([
        orElse(loadCatalogue(language), {}),
        orElse(loadCatalogue("en"), {}),
        orElse(loadStyles(language), leftToRight),
      ]);
      if (!isLatest) return;
      document.documentElement.lang = language;
      document.documentElement.dir = isRightToLeft(language) ? "rtl" : "ltr";
      const texts = createTexts(language, own, english);
      speak(texts);
      setSpeech({ texts, styles });
      // Until then the screens show ids where their texts should be.
      if (!isWhole) stopWaiting = whenReachable(() => load(failures + 1), failures + 1);
    };
    void load(0);
    return () => {
      isLatest = false;
      stopWaiting();
    };
  }, [language]);

  return speech;
}
