import type { CSSProperties } from "react";
import type { BackgroundEntry } from "../../core/server/NavigationDocument";
import { SessionService } from "../../core/server/SessionService";
import { BrandConfig } from "../../core/support/BrandConfig";
import { BrandKey } from "../../core/support/BrandKey";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { Log } from "../../core/support/Log";
import { orgPattern } from "../../core/support/orgPattern";
import { settings } from "../../core/support/settings";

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
  background(path: string): CSSProperties | undefined {
    const entries = SessionService.Instance.getNavigation()?.background;
    return BackgroundImages.asImage(entries?.find((entry) => matches(entry, path)));
  },

  backgroundNoSession(path: string): CSSProperties | undefined {
    const photograph = settings.ULVASA_LOGIN_PHOTO;
    if (!photograph || !BrandConfig.isMobileBrand(BrandKey.Ulvasa) || !path.includes("/login"))
      return undefined;
    return picture(photograph);
  },

  asImage(entry?: BackgroundEntry): CSSProperties | undefined {
    const urls = entry?.urls ?? [];
    const url = urls[Math.floor(Math.random() * urls.length)];
    return url ? picture(url) : BrandConfig.baseMobileStyles();
  },
};
