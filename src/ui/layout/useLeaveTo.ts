import { useLocation, useNavigate } from "react-router";
import { useMoveOnce } from "./useMoveOnce";

/** Leads up to a list, whose links say that they come `from` there. The back key must not lead into the screen again. */
export function useLeaveTo(list: string): () => void {
  const navigate = useNavigate();
  const { state } = useLocation();
  const moveOnce = useMoveOnce();
  return () => moveOnce(() => (state?.from === list ? navigate(-1) : navigate(list, { replace: true })));
}
