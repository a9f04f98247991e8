import type { NavigateFunction } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import type { MenuEntry } from "../routes/MenuEntry";
import { MenuPathResolver } from "../routes/MenuPathResolver";

/** Does what an entry stands for: "share" hands its options to the share sheet, all others lead to a screen. */
export function runMenuAction(entry: MenuEntry, navigate: NavigateFunction): void {
  if (entry.target === "share") {
    NativeBridge.socialShare((entry.options ?? {}) as Parameters<typeof NativeBridge.socialShare>[0]);
    return;
  }
  const { path } = MenuPathResolver.processEntry(entry);
  if (path) navigate(path);
}
