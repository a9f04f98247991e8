import { whenSettled } from "../forms/whenSettled";
import { onKeys } from "./onKeys";

export const isSaveKey = ({ ctrlKey, metaKey, key }: Pick<KeyboardEvent, "ctrlKey" | "metaKey" | "key">) =>
  (ctrlKey || metaKey) && key.toLowerCase() === "s";

/** Ctrl+S, on a Mac Cmd+S, saves for as long as the focus is inside the element that listens. */
export const saveByKey = (save: () => void) => onKeys({ "ctrl+s": whenSettled(save) });
