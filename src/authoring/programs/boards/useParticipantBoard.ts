import { useState } from "react";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import { refusalReason } from "../../../core/server/accepted";
import { Log } from "../../../core/support/Log";
import { useStore } from "../../../core/support/Store";
import { useLatest } from "../../../core/support/useLatest";
import { notices } from "../../../ui/components/notices";
import { ParticipantBoard } from "./ParticipantBoard";
import type { ParticipantChange } from "./participantChanges";

/**
 * The participants of a program, to be moved about. Another program needs another component. `onRefused` can look
 * whether the board itself has changed.
 */
export function useParticipantBoard(programId: string, onRefused?: () => void) {
  const [board] = useState(() => new ParticipantBoard(programId));
  const participants = useStore(board);
  const loaded = useLatest(() => board.load(), [board]);
  const [moved, setMoved] = useState<string | null>();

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
      onRefused?.();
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
