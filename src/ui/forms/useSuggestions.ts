import type { AutocompleteCloseReason } from "@mui/material";
import { type SyntheticEvent, useRef, useState } from "react";

/**
 * Suggestions open with the focus, and that also comes by itself, to the first field of a new entry. The first press on
 * the field then leaves them open; by itself, the kit would close them.
 */
export function useSuggestions() {
  const [open, setOpen] = useState(false);
  const isUnpressed = useRef(false);
  return {
    open,
    openOnFocus: true,
    onOpen: ({ type }: SyntheticEvent) => {
      isUnpressed.current = type === "focus";
      setOpen(true);
    },
    onClose: (_: unknown, reason: AutocompleteCloseReason) => {
      setOpen(reason === "toggleInput" && isUnpressed.current);
      isUnpressed.current = false;
    },
  };
}
