/** Names a dialog that shows no title. The kit expects one and would point at nothing. */
export const dialogName = (label?: string) => ({ "aria-label": label, "aria-labelledby": undefined });
