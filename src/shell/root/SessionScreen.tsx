import { useEffect } from "react";
import { useLocation } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { followMembership } from "../../core/server/membership";
import { SessionService } from "../../core/server/SessionService";
import { useSession } from "../../core/server/useSession";
import { useLatest } from "../../core/support/state/useLatest";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { notices } from "../../ui/notices/notices";
import { useTabPlace } from "../chrome/useTabPlace";
import { useCurrentRoute } from "../routes/CurrentRoute";
import { homePath } from "../routes/homePath";
import RouteScreen from "../routes/RouteScreen";
import MainShell from "./MainShell";
import NoAccess from "./NoAccess";
import NoOrg from "./NoOrg";
import Redirect, { useRedirect } from "./Redirect";

/** Stands for the org in the address of a chat that was opened before any org was known. */
const anyOrg = /^\/~\//;

const isOwn = (org: string) => SessionService.Instance.getOrgList().some(({ id }) => id === org);

/** A signed-in screen in the main shell. */
export default function SessionScreen() {
  return (
    <MainShell>
      <Screen />
    </MainShell>
  );
}

function Screen() {
  const { row, params } = useCurrentRoute();
  const { org } = params;
  const { pathname, search } = useLocation();
  const session = useSession();
  // What the bars leave to the screen depends on it.
  useTabPlace();
  // Nobody asked for it: no screen waits for its code, or says that it can't be fetched.
  const { data: left } = useLatest(() => import("../../people/profile/ProfileLeft"), []);
  const isOtherOrg = org !== undefined && org !== AppContext.orgId;
  if (isOtherOrg && isOwn(org)) return <OrgOpening key={org} id={org} />;
  if (!session.hasOrg && row?.path.startsWith("/:org")) return <NoOrg />;
  if (isOtherOrg) return <OrgOfOthers key={org} id={org} />;
  if (anyOrg.test(pathname))
    return <Redirect to={pathname.replace(anyOrg, `/${AppContext.orgId}/`) + search} />;
  if (row?.admin && AppContext.notAdmin) return <NoAccess />;
  return (
    <>
      <RouteScreen />
      {left && <left.default key={pathname} />}
    </>
  );
}

/** The address names another of the person's orgs. Its screen is shown once that is open. */
function OrgOpening({ id }: { id: string }) {
  const { error, retry } = useLatest(() => openOrg(id), [id]);
  useEffect(() => () => SessionService.Instance.stayInOrg(), []);
  return error ? <LoadFailed onRetry={retry} /> : <ListSkeleton />;
}

async function openOrg(id: string): Promise<void> {
  await SessionService.Instance.loadOrg({ id });
  if (id !== AppContext.orgId) throw new Error("The org can't be read");
}

/** The address names an org to which the person doesn't belong, unless somebody has just let them in. */
function OrgOfOthers({ id }: { id: string }) {
  const redirect = useRedirect();
  // biome-ignore lint/correctness/useExhaustiveDependencies: one address is asked about once
  useEffect(() => {
    let isHere = true;
    const leave = () => {
      if (!isHere || isOwn(id)) return;
      notices.show({
        id: "org.of-others",
        defaultMessage: "This link leads to an organization that you don't belong to.",
      });
      redirect(homePath());
    };
    followMembership().then(leave, leave);
    return () => {
      isHere = false;
    };
  }, []);
  return <ListSkeleton />;
}
