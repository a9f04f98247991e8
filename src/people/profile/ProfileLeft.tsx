import { useLayoutEffect } from "react";
import { useLocation } from "react-router";
import { UserProfileDialog } from "../../ui/embedded";
import { useLastingState } from "../../ui/layout/thrownPage";
import { usePlaceHere } from "../../ui/layout/usePlaceHere";

/** Whose profile lies over the screen. */
export const useProfileHere = () => usePlaceHere<string>("profile");

/** Opens the profile again from which somebody was led to a chat or a page and comes back, whatever had opened it. */
export default function ProfileLeft() {
  const { key } = useLocation();
  const here = useProfileHere();
  const [id, setId] = useLastingState("profile", here.found);
  // Whoever goes from a profile to the chat over which it lies has left it there, too, though the screen stays.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a profile that closes says by itself whether it was left
  useLayoutEffect(() => here.keep(id), [here, key]);
  return id && <UserProfileDialog open id={id} close={() => setId(undefined)} />;
}
