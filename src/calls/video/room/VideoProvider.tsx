import { createContext, type ReactNode, use, useEffect, useMemo, useState } from "react";
import { keepPage } from "../../../core/start/followRelease";
import { useStore } from "../../../core/support/state/Store";
import type { Participant, VideoService } from "../service/VideoService";
import { RoomConnection, type RoomFailure, type RoomState } from "./RoomConnection";
import { usePinnedParticipantState } from "./usePinnedParticipantState";

type VideoContext = RoomState & {
  service: VideoService;
  connection: RoomConnection;
  pinned?: Participant;
  /** Pins the participant, or takes the pin away from the pinned one. */
  pin: (participant: Participant) => void;
};

const Video = createContext<VideoContext | undefined>(undefined);

export function useVideo(): VideoContext {
  const video = use(Video);
  if (!video) throw new Error("Outside of VideoProvider");
  return video;
}

type VideoProviderProps = {
  service: VideoService;
  onError: (failure: RoomFailure) => void;
  onDisconnect?: () => void;
  children: ReactNode;
};

/** The room, and the member's own sound and picture. They end with it, however the page is left. */
export default function VideoProvider({ service, onError, onDisconnect, children }: VideoProviderProps) {
  const [connection] = useState(() => new RoomConnection(service, onError, onDisconnect));
  const state = useStore(connection);
  const [pinned, pin] = usePinnedParticipantState(state.room);
  useEffect(() => {
    const letGo = keepPage();
    connection.open();
    return () => {
      connection.close();
      letGo();
    };
  }, [connection]);
  useHiddenPageVideoGuard(connection);
  const video = useMemo(
    () => ({ ...state, service, connection, pinned, pin }),
    [state, service, connection, pinned, pin],
  );
  return <Video value={video}>{children}</Video>;
}

/** Phones let hidden pages film no more, and the others would see a frozen face. */
function useHiddenPageVideoGuard(connection: RoomConnection): void {
  useEffect(() => {
    if (!/Mobile/.test(navigator.userAgent)) return;
    let isPaused = false;
    const follow = () => {
      if (document.visibilityState === "hidden") {
        if (!connection.state.camera) return;
        isPaused = true;
        connection.setCamera(false);
      } else if (isPaused) {
        isPaused = false;
        connection.setCamera(true);
      }
    };
    document.addEventListener("visibilitychange", follow);
    return () => document.removeEventListener("visibilitychange", follow);
  }, [connection]);
}
