import { useEffect, useState } from "react";
import { useVideoAppState } from "../room/AppStateProvider";
import type { MediaTrack } from "../service/VideoService";

/** Plays the track on the chosen loudspeaker. Draws nothing. */
export default function AudioTrackElement({ track }: { track: MediaTrack }) {
  const { activeSinkId } = useVideoAppState();
  const [element, setElement] = useState<HTMLMediaElement>();
  useEffect(() => {
    const audio = track.attach();
    document.body.append(audio);
    setElement(audio);
    return () => {
      for (const each of [track.detach()].flat()) each.remove();
    };
  }, [track]);
  useEffect(() => {
    const audio = element as (HTMLMediaElement & { setSinkId?(id: string): Promise<void> }) | undefined;
    // A loudspeaker that was unplugged leaves the sound where it is.
    audio?.setSinkId?.(activeSinkId).catch(() => {});
  }, [element, activeSinkId]);
  return null;
}
