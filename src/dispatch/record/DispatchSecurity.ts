/** Who may read a dispatch. Without a level it is the org. */
export const DispatchSecurity = {
  Public: "public",
  Org: "org",
  Private: "private",
  Admin: "admin",
} as const;
export type DispatchSecurity = (typeof DispatchSecurity)[keyof typeof DispatchSecurity];

/** From the most open one to the strictest. */
export const securityOrder: readonly string[] = Object.values(DispatchSecurity);

export const isStricter = (level: string, than?: string | null): boolean =>
  securityOrder.indexOf(level) > securityOrder.indexOf(than ?? DispatchSecurity.Org);

const icons: Record<DispatchSecurity, string> = {
  public: "fal fa-globe",
  org: "fal fa-user-friends",
  private: "fal fa-lock",
  admin: "fal fa-user-lock",
};

/** The icon classes of a level; documents may name one that doesn't exist. */
export function securityIcon(level?: string | null): string | undefined {
  return level && Object.hasOwn(icons, level) ? icons[level as DispatchSecurity] : undefined;
}
