import { useCallback } from "react";
import { useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { useMoveOnce } from "./useMoveOnce";

/** Goes back to where a screen was opened from; one that was opened by its address leads to `start`, or the start page. */
export function useLeaveScreen(start?: string): () => void {
  const navigate = useNavigate();
  const moveOnce = useMoveOnce();
  return useCallback(
    () =>
      moveOnce(() => {
        const hasCome = (window.history.state as { idx?: number } | null)?.idx;
        if (hasCome) navigate(-1);
        else navigate(start ?? `/${AppContext.orgId}/start`, { replace: true });
      }),
    [moveOnce, navigate, start],
  );
}
