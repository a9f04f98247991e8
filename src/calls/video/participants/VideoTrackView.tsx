/*
 * Shows a video track in an element of its own, attaching it when the view mounts and releasing it
 * when the track or priority changes or the view goes.
 */
import { useEffect, useRef } from "react";
import { classNames } from "../../../ui/layout/classNames";
import type { MediaTrack, TrackPriority } from "../service/VideoService";

type VideoTrackViewProps = {
  track: MediaTrack;
  /** The member's own camera: people know themselves from the mirror. */
  isLocal?: boolean;
  priority?: TrackPriority;
};

export default function VideoTrackView({ track, isLocal, priority }: VideoTrackViewProps) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    const element = video.current;
    if (!element) return;
    element.muted = true;
    if (priority) track.setPriority?.(priority);
    track.attach(element);
    // Uses the element from the start of the effect, as the ref may already be empty by now.
    return () => {
      track.detach(element);
      if (priority) track.setPriority?.(null);
    };
  }, [track, priority]);
  // A camera that reports no facing mode, as many webcams do, is mirrored too.
  const isMirrored = isLocal && track.mediaStreamTrack.getSettings().facingMode !== "environment";
  return (
    <video ref={video} muted playsInline className={classNames("video-track", isMirrored && "mirrored")} />
  );
}
