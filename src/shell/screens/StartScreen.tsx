import { useEffect } from "react";
import { useLocation, useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { PendingAction } from "../../core/server/PendingAction";
import { SessionService } from "../../core/server/SessionService";
import { useLatest } from "../../core/support/useLatest";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import { homePath } from "../routes/homePath";
import { MenuPathResolver } from "../routes/MenuPathResolver";

type Props = {
  org?: string;
  /** The menu target to open in place of the org's start page. */
  forward?: string;
};

/** Opens the org of its address, then what was waiting for that org, else the org's start page. */
export default function StartScreen({ org, forward }: Props) {
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const { data: isOpen, error, retry } = useLatest(() => openOrg(org), [org]);

  useEffect(() => {
    // Who has gone back meanwhile is elsewhere already, though this screen still shows.
    if (!isOpen || !window.location.href.includes(pathname)) return;
    const home = forward ? MenuPathResolver.pathFromTarget(forward) : homePath();
    navigate(PendingAction.takeAction() ?? home, { replace: true });
  }, [isOpen, forward, navigate, pathname]);

  return error ? <LoadFailed onRetry={retry} /> : <ListSkeleton />;
}

/** An org that the person doesn't belong to leaves them where they are. */
async function openOrg(org?: string): Promise<true> {
  const session = SessionService.Instance;
  const isOther = org !== AppContext.orgId && session.getOrgList().some(({ id }) => id === org);
  if (!isOther) return true;
  await session.loadOrg({ id: org! });
  if (org !== AppContext.orgId) throw new Error("The org can't be read");
  return true;
}
