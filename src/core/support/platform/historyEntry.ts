/**
 * Names the entry of the tab's history at which somebody is: each step forward makes a new one, and going back leads to
 * the same one. The address is that of the next screen while the last one still shows.
 */
export const historyEntry = (): string => window.history.state?.key ?? "default";
