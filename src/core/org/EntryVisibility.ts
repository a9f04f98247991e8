import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { AppContext } from "../server/AppContext";
import { Platform } from "../support/platform/Platform";

type VisibilityFields = {
  condition?: string | null;
  visible?: string | null;
  platform?: string | null;
};

/** Whether a configured entry (a speed-dial recipe, an action of a page) is shown. */
export const EntryVisibility = {
  /** A condition decides alone. */
  shouldDisplay({ condition, visible, platform }: VisibilityFields): boolean {
    if (condition) return RuleEngine.run(condition, { userId: AppContext.userId, date: new Date() });
    return isVisible(visible) && isOnPlatform(platform);
  },
};

function isVisible(visible: VisibilityFields["visible"]): boolean {
  if (visible === "admin") return AppContext.isAdmin;
  return visible !== "none";
}

function isOnPlatform(platform: VisibilityFields["platform"]): boolean {
  switch (platform) {
    case "ios":
      return Platform.isIOS;
    case "android":
      return Platform.isAndroid;
    case "native":
      return Platform.isNative;
    case "web":
      return Platform.isWeb;
    case "mobile":
      return Platform.isMobile;
    default:
      return true;
  }
}
