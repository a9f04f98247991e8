/*
 * Shows one participant as a button with picture, name, line quality, microphone and status marks.
 * Each mark comes from a watch on the participant or on one of their tracks, so the tile renders
 * again as they change. The media inside also plays the sound, which the main view leaves out for
 * this reason.
 */
import { useIntl } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import { classNames } from "../../../ui/layout/classNames";
import {
  useNetworkQualityWatch,
  usePublicationListWatch,
  useSubscribedTrackWatch,
  useSwitchedOffWatch,
} from "../room/watches";
import { roomTexts } from "../screen/roomTexts";
import { isCamera, isScreen } from "../service/trackNames";
import type { Participant } from "../service/VideoService";
import MicLevelMeter from "./MicLevelMeter";
import { LowBandwidthOverlay, PinnedMark, ReconnectDot, SignalBars } from "./marks";
import ParticipantMedia from "./ParticipantMedia";
import ParticipantName from "./ParticipantName";

type ParticipantTileProps = { participant: Participant; isSelected: boolean; onClick: () => void };

/** Somebody in the rail. A press keeps them in the main view. */
export default function ParticipantTile({ participant, isSelected, onClick }: ParticipantTileProps) {
  const { formatMessage } = useIntl();
  const publications = usePublicationListWatch(participant);
  const camera = publications.find(isCamera);
  // Watches the camera even while a screen is shared, since the tile shows the camera and never
  // the screen.
  const isSwitchedOff = useSwitchedOffWatch(useSubscribedTrackWatch(camera));
  // Without an audio track this leaves the meter nothing to measure, and it shows the crossed-out
  // microphone.
  const audio = useSubscribedTrackWatch(publications.find(({ kind }) => kind === "audio"));
  // A null quality hides the bars, while 0 draws them all dark.
  const quality = useNetworkQualityWatch(participant);
  return (
    <button type="button" className="plain-button video-tile" aria-pressed={isSelected} onClick={onClick}>
      <span className={classNames("video-tile-media", isSwitchedOff && "video-dimmed")}>
        <ParticipantMedia participant={participant} />
      </span>
      {isSwitchedOff && <LowBandwidthOverlay />}
      <span className="video-tile-row top">
        <span className="video-label">
          <ReconnectDot participant={participant} />
          <ParticipantName identity={participant.identity} />
        </span>
        <SignalBars level={quality} />
      </span>
      <span className="video-tile-row bottom">
        <MicLevelMeter track={audio} color="#fff" />
        {!camera && (
          <span role="img" aria-label={formatMessage(roomTexts.cameraOff)}>
            <FaIcon icon="fas fa-video-slash" />
          </span>
        )}
        {publications.some(isScreen) && (
          <span role="img" aria-label={formatMessage(roomTexts.sharing)}>
            <FaIcon icon="fas fa-desktop" />
          </span>
        )}
        {isSelected && <PinnedMark />}
      </span>
    </button>
  );
}
