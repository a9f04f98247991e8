import type { LocalParticipant, LocalTrack } from "./VideoService";

/** The service tells only the others that a track has gone. */
export function unpublishTrack(participant: LocalParticipant, track: LocalTrack | MediaStreamTrack): void {
  const publication = participant.unpublishTrack(track);
  if (publication) participant.emit("trackUnpublished", publication);
}
