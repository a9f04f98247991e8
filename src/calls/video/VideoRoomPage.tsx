import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import AppStateProvider, { useVideoAppState } from "./room/AppStateProvider";
import LeaveQuestion from "./room/LeaveQuestion";
import VideoErrorDialog from "./room/VideoErrorDialog";
import VideoProvider from "./room/VideoProvider";
import VideoRoomScreen from "./screen/VideoRoomScreen";
import { loadVideoService } from "./service/loadVideoService";

type VideoRoomPageProps = { room?: string };

/** A meeting in the browser. */
export default function VideoRoomPage({ room }: VideoRoomPageProps) {
  return (
    <AppStateProvider>
      <VideoRoomFrame key={room} room={room} />
    </AppStateProvider>
  );
}

function VideoRoomFrame({ room }: VideoRoomPageProps) {
  const { error, setError } = useVideoAppState();
  const service = useLatest(loadVideoService, []);
  if (!service.data) {
    return service.error ? (
      <LoadFailed error={service.error} onRetry={service.retry} />
    ) : (
      <LoadingSpinner sending circle />
    );
  }
  return (
    <VideoProvider service={service.data} onError={setError}>
      <VideoErrorDialog error={error} onDismiss={() => setError(undefined)} />
      <LeaveQuestion />
      <VideoRoomScreen room={room} />
    </VideoProvider>
  );
}
