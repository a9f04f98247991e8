import { useEffect, useState } from "react";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import { refusalReason } from "../../../core/server/Refusal";
import { Log } from "../../../core/support/Log";
import { useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { notices } from "../../../ui/notices/notices";
import { ParticipantBoard } from "./ParticipantBoard";
import type { ParticipantChange } from "./participantChanges";

/**
 * The participants of a program, to be moved about. Another program needs another component. `readColumns` is called
 * when others may have changed the board itself: after a refusal, and when somebody comes back to it.
 */
export function useParticipantBoard(programId: string, readColumns?: () => void) {
  const [board] = useState(() => new ParticipantBoard(programId));
  const participants = useStore(board);
  const loaded = useLatest(() => board.load(), [board]);
  const [moved, setMoved] = useState<string | null>();
  const lookAgain = useStableCallback(() => {
    if (document.hidden) return;
    board.load().catch(Log.error);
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

  async function move(
    { userId, displayName }: ProgramParticipant,
    change: ParticipantChange,
    send: () => Promise<unknown>,
  ): Promise<void> {
    setMoved(userId);
    try {
      await board.move(userId ?? "", change, send);
    } catch (failure) {
      Log.error(failure);
      readColumns?.();
      const name = displayName ?? "";
      const reason = refusalReason(failure);
      notices.show(
        reason
          ? {
              id: "board.refused",
              defaultMessage: "{name} is back in the old place: {reason}",
              values: { name, reason },
            }
          : {
              id: "board.not-saved",
              defaultMessage: "{name} is back in the old place: the change could not be saved.",
              values: { name },
            },
      );
    }
  }

  return { participants, loaded, move, moved };
}
