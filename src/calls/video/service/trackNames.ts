import type { MediaTrack, TrackPublication } from "./VideoService";

/** Names tell everybody in a room what a picture is: "camera-" with a time, and "screen". */
export const cameraName = "camera";
export const screenName = "screen";

export const isCamera = ({ trackName }: TrackPublication): boolean => trackName.includes(cameraName);
export const isScreen = ({ trackName }: TrackPublication): boolean => trackName.includes(screenName);
export const isCameraTrack = ({ name }: MediaTrack): boolean => name.includes(cameraName);
