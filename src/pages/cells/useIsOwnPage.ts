import { useContext } from "react";
import { useAppContext } from "../../core/server/useSession";
import { CellFrame } from "./CellFrame";

/**
 * Whether a cell's page is about the person who looks at it. What one writes is one's own, on every page: so what tells
 * there that somebody else hasn't done something yet doesn't lead to a new entry.
 */
export function useIsOwnPage(): boolean {
  const { userId } = useAppContext();
  const { context = userId } = useContext(CellFrame);
  return context === userId;
}
