import { useVideo } from "../room/VideoProvider";
import { isCameraTrack } from "../service/trackNames";
import VideoTrackView from "./VideoTrackView";

/** How the member will look to the others. */
export default function CameraPreview() {
  const { camera } = useVideo();
  return camera && isCameraTrack(camera) ? (
    <div className="video-preview">
      <VideoTrackView track={camera} isLocal />
    </div>
  ) : null;
}
