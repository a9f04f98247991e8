import { Suspense } from "react";
import { contests } from "../../../core/saving/mergeAsking";
import { useStore } from "../../../core/support/state/Store";
import { lazyPart } from "../../kinds/lazyPart";
import type { ContestDialogProps } from "./ContestDialog";

const ContestDialog = lazyPart<ContestDialogProps>(() => import("./ContestDialog"));

/** Asks, one after the other, what two people changed at the same time, for all forms. */
export default function ContestQuestion() {
  const [contest] = useStore(contests);
  return (
    contest && (
      <Suspense>
        <ContestDialog key={contest.id} contest={contest} />
      </Suspense>
    )
  );
}
