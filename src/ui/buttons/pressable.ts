import type { KeyboardEvent, MouseEvent } from "react";

type Press = (event: MouseEvent<HTMLElement> | KeyboardEvent<HTMLElement>) => void;

/** Lets a block act as a button. Blocks that hold further controls can't be button elements themselves. */
export function pressable(onPress?: Press) {
  if (!onPress) return {};
  return {
    role: "button",
    tabIndex: 0,
    onClick: onPress,
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      if (event.target !== event.currentTarget || (event.key !== "Enter" && event.key !== " ")) return;
      event.preventDefault();
      onPress(event);
    },
  };
}
