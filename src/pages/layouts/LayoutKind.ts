/** The layouts that are read with the org's session: menus and shortcuts. */
export const LayoutKind = {
  Navigation: "navigation",
  Shortcut: "shortcut",
  Menu: "menu",
  Recipe: "recipe",
} as const;

/** What a layout is for. */
export type LayoutKind =
  | (typeof LayoutKind)[keyof typeof LayoutKind]
  | "page"
  | "chart"
  /** A page shown in a dialog. */
  | "form"
  /** Documents of other screens, as stories and exercises. */
  | "data"
  | "config"
  | "barcode";
