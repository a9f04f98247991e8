/**
 * For a box that scrolls: the keyboard scrolls only what has the focus. Without a role, screen readers would call it by
 * all that it contains.
 */
export const scrolledByKeys = { role: "group", tabIndex: 0 } as const;
