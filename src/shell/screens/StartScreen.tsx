import { useEffect } from "react";
import { useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import ListSkeleton from "../../ui/components/ListSkeleton";
import { PendingAction } from "../login/PendingAction";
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

  useEffect(() => {
    let isShown = true;
    const session = SessionService.Instance;

    const open = async () => {
      const isMember = session.getOrgList().some(({ id }) => id === org);
      if (org && isMember && org !== AppContext.orgId) await session.loadOrg({ id: org });
      if (!isShown) return;
      const home = forward ? MenuPathResolver.pathFromTarget(forward) : homePath();
      navigate(PendingAction.takeAction() ?? home, { replace: true });
    };

    open();
    return () => {
      isShown = false;
    };
  }, [org, forward, navigate]);

  return <ListSkeleton />;
}
