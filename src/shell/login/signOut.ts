import { AuthService } from "../../core/server/AuthService";
import { BrandConfig } from "../../core/support/BrandConfig";
import { Log } from "../../core/support/Log";

let ending: Promise<void> = Promise.resolve();

async function endSessions(
  provider: Promise<Response> | undefined,
  session: Promise<unknown>,
): Promise<void> {
  const report = (failure: unknown) => Log.info(`Sign-out: ${Log.text(failure)}`);
  await session.catch(report);
  await provider?.catch(report);
}

/** Signs out of the edition's login provider and of the platform. What is stored here is gone at once. */
export function signOut(): Promise<void> {
  ending = endSessions(BrandConfig.logout(), AuthService.Instance.signOut());
  return ending;
}

/** Settles when no sign-out is under way, which could otherwise end the next person's session. */
export const signOutEnded = (): Promise<void> => ending;
