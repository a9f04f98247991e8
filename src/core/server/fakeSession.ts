import { Platform } from "../support/platform/Platform";
import { AppContext } from "./AppContext";
import { GraphClient } from "./GraphClient";

/** For tests: "me" is signed in to the org "o1", and nothing is left of the test before. */
export function fakeSession(target: "mobile" | "web" = "mobile"): void {
  Platform.initialize(target);
  GraphClient.Instance.reset();
  AppContext.orgId = "o1";
  AppContext.profile = { id: "me", name: "Me" };
}
