import type { MouseEvent } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";

/** Opens a tapped link outside the client, and not the card that holds it. Answers whether the tap was on one. */
export function openTappedLink(event: MouseEvent<HTMLElement>): boolean {
  const link = (event.target as Element).closest("a");
  const address = link?.getAttribute("href");
  if (!link || !event.currentTarget.contains(link)) return false;
  event.preventDefault();
  event.stopPropagation();
  if (address) NativeBridge.openUrl(address);
  return true;
}
