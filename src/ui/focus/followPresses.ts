import { goOnNearby } from "./goOnNearby";
import { focusPressed } from "./presses/focusPressed";
import { typeAfterRemoval } from "./presses/typeAfterRemoval";
import { writeOnBehind } from "./presses/writeOnBehind";
import { followWriting } from "./writeOn";

/** Holds for every press, without any component thinking of it: what is typed next goes where people expect it. */
export function followPresses(): void {
  document.addEventListener("pointerdown", focusPressed, { capture: true });
  document.addEventListener("pointerdown", typeAfterRemoval, { capture: true });
  // After the fields themselves: some have the whole text selected.
  document.addEventListener("mousedown", writeOnBehind);
  followWriting();
  goOnNearby();
}
