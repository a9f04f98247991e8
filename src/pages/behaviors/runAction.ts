import type { NavigateFunction } from "react-router";
import type { NativeBridge } from "../../core/device/NativeBridge";
import { navigationSlot } from "../../core/server/navigationSlot";
import type { MenuEntry } from "../../shell/routes/MenuEntry";
import { shareOrCopy } from "../../ui/buttons/shareOrCopy";

export type ShareOptions = Parameters<typeof NativeBridge.socialShare>[0];

/** Leads where an entry of a menu does, or opens the share sheet. */
export function runAction(action: MenuEntry, navigate: NavigateFunction): void {
  if (action.target === "share") {
    shareOrCopy((action.options ?? {}) as ShareOptions);
    return;
  }
  const { path } = navigationSlot.value.pathResolver.processEntry(action);
  if (path) navigate(path);
}
