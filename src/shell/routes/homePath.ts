import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";

/** The current org's start page, else its chat. */
export const homePath = (): string => SessionService.Instance.startPage || `/${AppContext.orgId}/chat`;
