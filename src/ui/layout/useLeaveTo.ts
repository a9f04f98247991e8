import { type To, useNavigate, useResolvedPath } from "react-router";
import { historySteps } from "../../core/support/platform/historySteps";
import { useMoveOnce } from "./useMoveOnce";

/**
 * The way back up from a screen, or from what is open on it. Whoever came from there goes back to it. Anybody else is
 * led there in this place: the back key must not lead into it again.
 */
export function useLeaveTo(up: To): () => void {
  const navigate = useNavigate();
  const { pathname } = useResolvedPath(up);
  const moveOnce = useMoveOnce();
  return () =>
    moveOnce(() => (historySteps.from === pathname ? navigate(-1) : navigate(up, { replace: true })));
}
