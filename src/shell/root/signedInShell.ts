/*
 * Puts the shared singletons into the state of a finished sign-in, without any server. The
 * platform comes first, then the slots through which core code reaches the menus and the theme,
 * and last the session itself.
 */
import { AuthService } from "../../core/server/AuthService";
import { currentSession } from "../../core/server/currentSession";
import { navigationSlot } from "../../core/server/navigationSlot";
import { themeSlot } from "../../core/server/themeSlot";
import type { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { DefaultMenus } from "../routes/DefaultMenus";
import { MenuPathResolver } from "../routes/MenuPathResolver";
import { ThemeBuilder } from "./ThemeBuilder";

/** For tests: somebody is signed in to the org "O", on this build. */
export function signedInShell(build: PlatformTarget): void {
  Platform.initialize(build);
  navigationSlot.fill({ defaultMenus: DefaultMenus, pathResolver: MenuPathResolver });
  themeSlot.fill(ThemeBuilder);
  // The session is led through its steps in turn: address entered, confirmed, org opened.
  currentSession.take({ entered: "ann@example.com" });
  currentSession.take("confirmed");
  currentSession.take({ opened: "O" });
  AuthService.Instance.setOrgId("O");
}
