/*
 * Holds one pinned participant and lets go when they leave or the room disconnects.
 */
import { useCallback, useEffect, useState } from "react";
import type { Participant, VideoRoom } from "../service/VideoService";

/** Whom the member keeps in the main view, until they or the room are gone. */
export function usePinnedParticipantState(
  room?: VideoRoom,
): [pinned: Participant | undefined, pin: (participant: Participant) => void] {
  const [pinned, setPinned] = useState<Participant>();
  useEffect(() => {
    if (!room) return;
    const clear = () => setPinned(undefined);
    // Compares inside the updater, so another's departure leaves the pin alone and the listener
    // needn't know the current one.
    const forget = (left: Participant) => setPinned((now) => (now === left ? undefined : now));
    room.on("disconnected", clear);
    room.on("participantDisconnected", forget);
    return () => {
      room.off("disconnected", clear);
      room.off("participantDisconnected", forget);
    };
  }, [room]);
  // Pinning the same participant twice releases them: A, then A gives nobody; A, then B gives B.
  const pin = useCallback(
    (participant: Participant) => setPinned((now) => (now === participant ? undefined : participant)),
    [],
  );
  return [pinned, pin];
}
