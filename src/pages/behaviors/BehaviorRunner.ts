import type { NavigateFunction } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { navigationSlot } from "../../core/server/navigationSlot";
import type { CalendarDay } from "../../core/support/dates/calendarDay";
import { Platform } from "../../core/support/platform/Platform";
import type { MenuEntry } from "../../shell/routes/MenuEntry";
import { shareOrCopy } from "../../ui/buttons/shareOrCopy";

type ShareOptions = Parameters<typeof NativeBridge.socialShare>[0];

/** Something that an org wants to happen at a tap or when a step is finished. */
export type Behavior = {
  /** "healthyio", "share" or "dispatch"; anything else does nothing. */
  behavior?: string;
  /** The options of the share sheet, or the tracker of a dispatch. */
  params?: ShareOptions & { tracker?: string };
  /** What a dispatch says, as far as the page doesn't say otherwise. */
  values?: object;
  /** Whose entry a dispatch becomes; the signed-in person's unless given. */
  user?: string;
  /** Of which day the entry is; today's unless given. */
  day?: CalendarDay;
  /** What was added to it. */
  files?: readonly string[];
  /** "close": the page can be closed then. */
  onComplete?: string;
};

/** Hears the outcome of a behaviour that has one. A save that fails is repeated, and each attempt heard of. */
export type OnBehaviorEnd = (outcome?: unknown, reply?: unknown) => void;

/** Does what org documents name: behaviours, and entries that lead somewhere as those of a menu do. */
export const BehaviorRunner = {
  runBehavior(behavior: Behavior, values?: object, callback?: OnBehaviorEnd): void {
    switch (behavior.behavior) {
      case "healthyio":
        NativeBridge.startHealthyIoTest(`${AppContext.userId}:${Platform.generateUuid()}`, callback);
        break;
      case "share":
        shareOrCopy(behavior.params ?? {});
        break;
      case "dispatch":
        void BehaviorRunner.saveDispatch(behavior, values, callback);
        break;
    }
  },

  runAction(action: MenuEntry, navigate: NavigateFunction): void {
    if (action.target === "share") {
      shareOrCopy((action.options ?? {}) as ShareOptions);
      return;
    }
    const { path } = navigationSlot.value.pathResolver.processEntry(action);
    if (path) navigate(path);
  },

  /** Posts an entry. */
  async saveDispatch(behavior: Behavior, more?: object, callback?: OnBehaviorEnd): Promise<void> {
    // Menus run actions, too, and must not wait for all that saving needs.
    const { saveEntry } = await import("./saveEntry");
    saveEntry(behavior, more, callback);
  },
};
