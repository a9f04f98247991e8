/*
 * Offers the video service on top of the browser's own devices and connections. Connecting opens a
 * room at the meeting address with the token, and both track makers go through one capture step
 * that wraps the device's track. Support is determined once, when the module loads.
 */
import { BrandConfig } from "../../../core/support/brand/BrandConfig";
import type { LocalTrack, VideoService, VideoTrackOptions } from "../service/VideoService";
import { LocalRoom } from "./LocalRoom";
import { OwnTrack } from "./Tracks";

async function capture(constraints: MediaStreamConstraints, name?: string): Promise<LocalTrack> {
  const [track] = (await navigator.mediaDevices.getUserMedia(constraints)).getTracks();
  if (!track) throw new Error("The device gives no media");
  return new OwnTrack(track, name);
}

/** Meetings on one machine or network, without an account anywhere. */
export const localVideoService: VideoService = {
  version: "local",
  isSupported: typeof RTCPeerConnection === "function" && Boolean(navigator.mediaDevices),

  connect: (token) =>
    LocalRoom.connect(`${BrandConfig.getAsyncServer("ws")}/meeting?token=${encodeURIComponent(token)}`),

  // Without options, true asks for whichever microphone the browser picks.
  createLocalAudioTrack: (options) => capture({ audio: options ?? true }),

  // The name is no media constraint and is split off. With no options the constraints are {},
  // which still asks for video.
  createLocalVideoTrack: ({ name, ...constraints }: VideoTrackOptions = {}) =>
    capture({ video: constraints }, name),
};
