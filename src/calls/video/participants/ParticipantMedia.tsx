/*
 * Renders the picture and sound of one participant. The publications are first cut down to one of
 * each kind, then each waits for its subscribed track and becomes a video view, an audio element
 * or nothing.
 */
import { useVideo } from "../room/VideoProvider";
import { usePublicationListWatch, useSubscribedTrackWatch } from "../room/watches";
import { isCamera } from "../service/trackNames";
import type { Participant, TrackPriority, TrackPublication } from "../service/VideoService";
import AudioTrackElement from "./AudioTrackElement";
import { chosenPublications } from "./chosenPublications";
import VideoTrackView from "./VideoTrackView";

type ParticipantMediaProps = {
  participant: Participant;
  withoutAudio?: boolean;
  prefersScreen?: boolean;
  priority?: TrackPriority;
};

/** Somebody's picture and sound. */
export default function ParticipantMedia(props: ParticipantMediaProps) {
  const { participant, withoutAudio, prefersScreen, priority } = props;
  const { room } = useVideo();
  const isLocal = participant === room?.localParticipant;
  const publications = chosenPublications(usePublicationListWatch(participant), prefersScreen);
  // The kind is a unique key because at most one of each is chosen. A change from camera to screen
  // therefore keeps the same view and hands it another publication.
  return publications.map((publication) => (
    <PublicationView
      key={publication.kind}
      publication={publication}
      isLocal={isLocal}
      // Nobody wants to hear themselves.
      withoutAudio={withoutAudio || isLocal}
      priority={priority}
    />
  ));
}

type PublicationViewProps = Pick<ParticipantMediaProps, "withoutAudio" | "priority"> & {
  publication: TrackPublication;
  isLocal: boolean;
};

function PublicationView({ publication, isLocal, withoutAudio, priority }: PublicationViewProps) {
  const track = useSubscribedTrackWatch(publication);
  if (track?.kind === "video") {
    // Being local counts for the camera alone here: a shared screen must not be mirrored, as its
    // text would be unreadable.
    return <VideoTrackView track={track} priority={priority} isLocal={isLocal && isCamera(publication)} />;
  }
  return track?.kind === "audio" && !withoutAudio ? <AudioTrackElement track={track} /> : null;
}
