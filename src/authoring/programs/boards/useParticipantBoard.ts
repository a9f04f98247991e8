import { useEffect, useMemo, useState } from "react";
import { cohortPlaces, standings, withChanges } from "../../../admin/participants/participantChanges";
import { ParticipantService, type ProgramParticipant } from "../../../core/entities/ParticipantService";
import { useChangesListed } from "../../../core/server/useChangesListed";
import { useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import { useStableCallback } from "../../../core/support/state/useStableCallback";

const nobody: readonly ProgramParticipant[] = [];

/**
 * The participants of a program, to be moved about. `readColumns` is called when others may have changed the board
 * itself: after a refusal, and when somebody comes back to it.
 */
export function useParticipantBoard(programId: string, readColumns?: () => void) {
  const loaded = useLatest(async () => {
    const askedAt = performance.now();
    return { entries: await ParticipantService.Instance.listByProgram(programId), askedAt };
  }, [programId]);
  const { data, retry } = loaded;
  useChangesListed(["programParticipants"], loaded);
  const [places, states] = [useStore(cohortPlaces), useStore(standings)];
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was changed is laid over the entries
  const participants = useMemo(
    () => (data ? withChanges(data.entries, data.askedAt) : nobody),
    [data, places, states],
  );

  const [moved, setMoved] = useState<string | null>();
  const lookAgain = useStableCallback(() => {
    if (document.hidden) return;
    retry();
    readColumns?.();
  });
  useEffect(() => {
    document.addEventListener("visibilitychange", lookAgain);
    return () => document.removeEventListener("visibilitychange", lookAgain);
  }, [lookAgain]);
  // Whose card has lost the focus doesn't get it back when the card is drawn again.
  useEffect(() => {
    const forget = () => setMoved(undefined);
    document.addEventListener("focusout", forget);
    return () => document.removeEventListener("focusout", forget);
  }, []);

  /** Takes whether the participant came there. */
  async function move({ userId }: ProgramParticipant, hasMoved: Promise<boolean>): Promise<void> {
    setMoved(userId);
    if (!(await hasMoved)) lookAgain();
  }

  return { participants, loaded, move, moved };
}
