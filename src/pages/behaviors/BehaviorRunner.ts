import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import type { CalendarDay } from "../../core/support/dates/calendarDay";
import { Platform } from "../../core/support/platform/Platform";
import type { EntryAddress } from "../../dispatch/address/entryAddress";
import { shareOrCopy } from "../../ui/buttons/shareOrCopy";
import { runAction, type ShareOptions } from "./runAction";
import { saveEntry } from "./saveEntry";

/** Something that an org wants to happen at a tap or when a step is finished. */
export type Behavior = {
  /** "healthyio", "share" or "dispatch"; anything else does nothing. */
  behavior?: string;
  /** The options of the share sheet, or the tracker of a dispatch. */
  params?: ShareOptions & { tracker?: string };
  /** What a dispatch says, as far as the page doesn't say otherwise. */
  values?: object;
  /** Of which day the entry is; today's unless given. */
  day?: CalendarDay;
  /** Where the page says that a dispatch goes. Where it says nothing, the outbox asks the tracker. */
  address?: EntryAddress;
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
        BehaviorRunner.saveDispatch(behavior, values, callback);
        break;
    }
  },

  runAction,

  /** Posts an entry. */
  saveDispatch: saveEntry,
};
