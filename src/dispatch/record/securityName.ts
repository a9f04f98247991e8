import { AppContext } from "../../core/server/AppContext";
import { say } from "../../locales/say";

/** What people call a level; documents may name one that doesn't exist. */
export function securityName(level: string): string | undefined {
  const names: Record<string, string> = {
    public: say("security.public", "Public"),
    org: AppContext.orgName || say("security.org", "Org"),
    private: say("security.private", "Private"),
    admin: say("security.admin", "Admin only"),
  };
  return names[level];
}
