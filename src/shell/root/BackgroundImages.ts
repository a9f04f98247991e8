import type { CSSProperties } from "react";
import { SessionService } from "../../core/server/SessionService";
import { BrandConfig } from "../../core/support/BrandConfig";
import { BrandKey } from "../../core/support/BrandKey";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { Log } from "../../core/support/Log";
import { settings } from "../../core/support/settings";

/** Pictures for the screens whose path matches a pattern. */
export type BackgroundEntry = { match?: string; urls?: string[] };

function matches(entry: BackgroundEntry, path: string): boolean {
  try {
    return entry.match !== undefined && new RegExp(entry.match).test(path);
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
    const navigation = SessionService.Instance.getNavigation() as
      | { background?: BackgroundEntry[] }
      | undefined;
    if (!navigation?.background) return BrandConfig.baseMobileStyles();
    return BackgroundImages.asImage(navigation.background.find((entry) => matches(entry, path)));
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
