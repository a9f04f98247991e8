/*
 * Picks one participant for the main view and frames their picture with name and marks. The choice
 * is made anew on each render from the watched room state, so the view follows a new sharer or
 * speaker unless somebody is pinned. The frame watches the same publications as the media inside
 * it, to know which marks to draw.
 */
import type { ReactNode } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import { classNames } from "../../../ui/layout/classNames";
import { useVideo } from "../room/VideoProvider";
import {
  useDominantSpeakerWatch,
  usePublicationListWatch,
  useRemoteParticipantOrder,
  useScreenSharerWatch,
  useSubscribedTrackWatch,
  useSwitchedOffWatch,
} from "../room/watches";
import { roomTexts } from "../screen/roomTexts";
import { isCamera, isScreen } from "../service/trackNames";
import type { Participant } from "../service/VideoService";
import { LowBandwidthOverlay } from "./marks";
import ParticipantMedia from "./ParticipantMedia";
import ParticipantName from "./ParticipantName";

/** The one whom everybody looks at: pinned, sharing a screen, or speaking. */
export default function FeaturedParticipant() {
  const { room, pinned } = useVideo();
  const sharer = useScreenSharerWatch(room);
  const speaker = useDominantSpeakerWatch(room);
  const [first] = useRemoteParticipantOrder(room);
  // The first that exists wins: with nobody pinned or sharing, a speaker comes before the first of
  // the others, and a member alone in the room sees themselves.
  const featured = pinned ?? sharer ?? speaker ?? first ?? room?.localParticipant;
  if (!featured) return null;
  // A speaker changes often and gets no raised priority; a pinned or sharing participant does.
  const isChosen = featured === pinned || featured === sharer;
  return (
    <FeaturedFrame participant={featured}>
      <ParticipantMedia
        key={featured.sid}
        participant={featured}
        // The rail plays it already.
        withoutAudio
        prefersScreen
        priority={isChosen ? "high" : undefined}
      />
    </FeaturedFrame>
  );
}

function FeaturedFrame({ participant, children }: { participant: Participant; children: ReactNode }) {
  const { formatMessage } = useIntl();
  const publications = usePublicationListWatch(participant);
  const camera = publications.find(isCamera);
  // Follows the screen where there is one, like the media inside, so the dimming belongs to the
  // picture on view and not to a hidden camera.
  const shown = useSubscribedTrackWatch(publications.find(isScreen) ?? camera);
  const isSwitchedOff = useSwitchedOffWatch(shown);
  return (
    <section className="video-featured">
      {publications.some(isScreen) && (
        // Lies under the picture, which covers it once it is there.
        <p className="video-arriving">
          <FaIcon icon="fas fa-desktop" />
          <FormattedMessage {...roomTexts.sharing} />
        </p>
      )}
      <div className={classNames("video-featured-media", isSwitchedOff && "video-dimmed")}>{children}</div>
      {isSwitchedOff && <LowBandwidthOverlay />}
      <h2 className="video-label">
        <ParticipantName identity={participant.identity} />
        {!camera && (
          <span role="img" aria-label={formatMessage(roomTexts.cameraOff)}>
            <FaIcon icon="fas fa-video-slash" />
          </span>
        )}
      </h2>
    </section>
  );
}
