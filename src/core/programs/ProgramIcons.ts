import { AppContext } from "../server/AppContext";
import { settings } from "../support/platform/settings";

/** One org of a platform may have pictures for its kinds of programs; the build says which, and where they are. */
export const ProgramIcons = {
  iconFromProgram(handle: string | null | undefined): string | undefined {
    const { PROGRAM_ICON_ORG: org, PROGRAM_ICONS: address } = settings;
    if (!handle || !org || AppContext.orgId !== org) return undefined;
    return `${address}${handle}.${/iron|mind/.test(handle) ? "png" : "svg"}`;
  },
};
