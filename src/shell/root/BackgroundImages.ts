import type { CSSProperties } from "react";
import type { BackgroundEntry } from "../../core/server/NavigationDocument";
import { SessionService } from "../../core/server/SessionService";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { withinStepsOr } from "../../core/support/documents/steps";
import { Log } from "../../core/support/Log";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { orgPattern } from "../../core/support/texts/orgPattern";

function matches(entry: BackgroundEntry, path: string): boolean {
  try {
    return orgPattern(entry.match ?? "").test(path);
  } catch {
    Log.error(`Background pattern can't be read: ${entry.match}`);
    return false;
  }
}

function picture(url: string): CSSProperties {
  return {
    background: `url(${JSON.stringify(url)}) center center / cover no-repeat fixed`,
    minHeight: LayoutMetrics.fullHeight(),
  };
}

/** What lies behind the screens of a path. */
export const BackgroundImages = {
  background(path: string): CSSProperties {
    const entries = SessionService.Instance.getNavigation()?.background;
    const entry = withinStepsOr(undefined, "The backgrounds", () =>
      entries?.find((each) => matches(each, path)),
    );
    return BackgroundImages.asImage(entry);
  },

  backgroundNoSession(path: string): CSSProperties | undefined {
    const { loginPhoto } = BrandConfig.look;
    return loginPhoto && path.includes("/login") ? picture(loginPhoto) : undefined;
  },

  asImage(entry?: BackgroundEntry): CSSProperties {
    const urls = entry?.urls ?? [];
    const url = urls[Math.floor(Math.random() * urls.length)];
    return url ? picture(url) : { backgroundColor: BrandConfig.look.ground };
  },
};
