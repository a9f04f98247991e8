import { SessionService } from "../server/SessionService";
import { EventBus } from "../support/events/EventBus";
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
    const [address, pin] = parts;
    if (address === undefined || pin === undefined) return;
    // The "+" of an address arrives as a space.
    const email = address.replaceAll(" ", "+") || "bad";
    const code = pin || "bad";
    const session = SessionService.Instance;
    // The page of such links says what is wrong. Whoever is signed in stays where they are.
    if (session.hasCredentials()) {
      session
        .submitCodeAsync(code, email)
        .catch((failure: unknown) => Log.error(["Sign-in by link failed", failure]));
    } else {
      EventBus.send(EventBus.SystemNavigate, `/session/${encodeURIComponent(email)}/${code}`);
    }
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
