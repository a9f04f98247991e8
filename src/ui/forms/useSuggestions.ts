import type { AutocompleteCloseReason } from "@mui/material";
import { useState } from "react";

/**
 * Suggestions open with the focus, and that also comes by itself, to the first field of a new entry. A press on the field
 * then leaves them open; by itself, the kit would close them.
 */
export function useSuggestions() {
  const [open, setOpen] = useState(false);
  return {
    open,
    openOnFocus: true,
    onOpen: () => setOpen(true),
    onClose: (_: unknown, reason: AutocompleteCloseReason) => setOpen(reason === "toggleInput"),
  };
}
