import { Suspense } from "react";
import ModalHost from "../../ui/dialogs/ModalHost";
import { useLastingState } from "../../ui/layout/thrownPage";
import { usePlaceHere } from "../../ui/layout/usePlaceHere";
import { fetchable } from "../../ui/loading/fetchable";
import { retriable } from "../../ui/loading/retriable";

export const LeftDialog = fetchable(retriable(() => import("./UserProfileDialog")));

/** Whose profile lies over the screen. */
export const useProfileHere = () => usePlaceHere<string>("profile");

/** Opens the profile again from which somebody was led to a chat or a page and comes back, whatever had opened it. */
export default function ProfileLeft() {
  const { found } = useProfileHere();
  const [id, setId] = useLastingState("profile", found);
  return (
    <Suspense>
      <ModalHost open={Boolean(id)} dialog={LeftDialog} opts={{ id }} close={() => setId(undefined)} />
    </Suspense>
  );
}
