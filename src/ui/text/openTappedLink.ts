import type { MouseEvent } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";

/** Opens a tapped link outside the client. Answers whether the tap was on one. */
export function openTappedLink(event: MouseEvent<HTMLElement>): boolean {
  const link = (event.target as Element).closest("a");
  const address = link?.getAttribute("href");
  if (!link || !event.currentTarget.contains(link)) return false;
  event.preventDefault();
  if (address) NativeBridge.openUrl(address);
  return true;
}
