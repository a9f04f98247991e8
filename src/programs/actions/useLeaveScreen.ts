import { useCallback } from "react";
import { useNavigate } from "react-router";
import { useSession } from "../../core/server/useSession";

/** Goes back to where a screen was opened from; a screen that was opened by its address leads to the start page. */
export function useLeaveScreen(): () => void {
  const navigate = useNavigate();
  const session = useSession();
  return useCallback(() => {
    const hasCome = (window.history.state as { idx?: number } | null)?.idx;
    if (hasCome) navigate(-1);
    else navigate(session.goHome(), { replace: true });
  }, [navigate, session]);
}
