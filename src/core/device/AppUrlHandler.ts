import { SessionService } from "../server/SessionService";
import { EventBus } from "../support/EventBus";
import { Log } from "../support/Log";
import { NativeBridge } from "./NativeBridge";

/** Links that open the app: "…://pin/E-MAIL/CODE" signs in, "…://action/ORG/HANDLE" opens an org's page. */
export const AppUrlHandler = {
  process(url: string): void {
    const [kind, ...parts] = url.split("://").at(-1)!.split("/");
    if (kind === "pin") AppUrlHandler.asPin(parts);
    else if (kind === "action") AppUrlHandler.asAction(parts);
    else AppUrlHandler.reportUnhandled(url);
  },

  asPin(parts: string[]): void {
    const [email, code] = parts;
    if (email === undefined || code === undefined) return;
    // The "+" of an address arrives as a space.
    SessionService.Instance.submitCodeAsync(code || "bad", email.replaceAll(" ", "+") || "bad").catch(
      (failure: unknown) => Log.error(["Sign-in by link failed", failure]),
    );
    NativeBridge.closeBrowser();
  },

  asAction(parts: string[]): void {
    const [orgId, handle] = parts;
    if (orgId && handle) EventBus.send(EventBus.SystemNavigate, `/${orgId}/page/routed/${handle}`);
    else AppUrlHandler.reportUnhandled(["action", ...parts].join("/"));
  },

  reportUnhandled(url: string): void {
    Log.error(`No handler registered for ${url}`);
  },
};
