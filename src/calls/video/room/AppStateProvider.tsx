import { createContext, type ReactNode, use, useMemo, useState } from "react";
import { MeetingRoomService } from "../../meetings/MeetingRoomService";
import type { RoomFailure } from "./RoomConnection";

type VideoAppState = {
  error?: RoomFailure;
  setError: (error?: RoomFailure) => void;
  /** A room's token is being asked for. */
  isFetching: boolean;
  /** The loudspeaker. */
  activeSinkId: string;
  setActiveSinkId: (id: string) => void;
  /** The platform knows the member from the session. Rejects when the room can't be entered. */
  getToken: (identity: string, roomId?: string) => Promise<string>;
};

const AppState = createContext<VideoAppState | undefined>(undefined);

export function useVideoAppState(): VideoAppState {
  const state = use(AppState);
  if (!state) throw new Error("Outside of AppStateProvider");
  return state;
}

/** What the whole room page shares beside the room itself. */
export default function AppStateProvider({ children }: { children: ReactNode }) {
  const [error, setError] = useState<RoomFailure>();
  const [isFetching, setFetching] = useState(false);
  const [activeSinkId, setActiveSinkId] = useState("default");
  const state = useMemo(
    () => ({
      error,
      setError,
      isFetching,
      activeSinkId,
      setActiveSinkId,
      async getToken(_identity: string, roomId?: string) {
        setFetching(true);
        try {
          return await readToken(roomId);
        } catch (failure) {
          console.error("Failed with request", failure);
          setError(undefined);
          throw failure;
        } finally {
          setFetching(false);
        }
      },
    }),
    [error, isFetching, activeSinkId],
  );
  return <AppState value={state}>{children}</AppState>;
}

async function readToken(roomId?: string): Promise<string> {
  if (!roomId) throw new Error("No room id");
  const { data } = await MeetingRoomService.Instance.enterRoom(roomId);
  const token = data?.enterMeetingRoom?.token;
  if (!token) throw new Error("No token");
  return token;
}
