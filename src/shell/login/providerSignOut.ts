import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Log } from "../../core/support/Log";
import { Store } from "../../core/support/state/Store";

const longestWait = 5000;

/** Whether the edition's login provider still signs somebody out. Until it has, it would sign them in again. */
export const providerSignOut = new Store(false);

/** Signs out of the edition's login provider, where it has one. */
export function signOutAtProvider(): void {
  const answer = BrandConfig.logout();
  if (!answer) return;
  const end = () => providerSignOut.set(false);
  providerSignOut.set(true);
  setTimeout(end, longestWait);
  answer.catch((failure) => Log.info(`Sign-out: ${Log.text(failure)}`)).then(end);
}
