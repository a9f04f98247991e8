import { useEffect, useRef, useState } from "react";
import { useLocation, useNavigate, useSearchParams } from "react-router";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";

const parameter = "entry";

const withEntry = (id?: string) => (params: URLSearchParams) => {
  if (id) params.set(parameter, id);
  else params.delete(parameter);
  return params;
};

/**
 * The entry that is open. It has its own place in the history: the back key closes it, and whoever was led from it to
 * a chat comes back to it.
 */
export function useOpenedEntry(entries: readonly InboxEntry[] = []) {
  const [params, setParams] = useSearchParams();
  const { key, state } = useLocation();
  const navigate = useNavigate();
  // As it was when it was opened: it may leave the list meanwhile.
  const [opened, setOpened] = useState<InboxEntry>();
  // Two presses can come before the first is heard.
  const isMoving = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: heard when the place has changed
  useEffect(() => {
    isMoving.current = false;
  }, [key]);

  const id = params.get(parameter);
  const isShown = opened?.id === id;
  const asked = isShown ? undefined : entries.find((entry) => entry.id === id);
  if (asked) setOpened(asked);

  const open = (entry: InboxEntry) => {
    if (isMoving.current) return;
    isMoving.current = true;
    setOpened(entry);
    setParams(withEntry(entry.id!), { state: { isFromList: true } });
  };
  const close = () => {
    if (!id || isMoving.current) return;
    isMoving.current = true;
    if (state?.isFromList) navigate(-1);
    else setParams(withEntry(), { replace: true });
  };
  return { opened: isShown ? opened : undefined, open, close };
}
