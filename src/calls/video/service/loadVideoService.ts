import { settings } from "../../../core/support/settings";
import type { VideoService } from "./VideoService";

/** The local platform has no account with the video service: there, the browsers connect with each other. */
const isLocal = settings.SERVER_PATH === "local" || settings.SERVER_PATH === "192";

export async function loadVideoService(): Promise<VideoService> {
  if (isLocal) return (await import("../local/localVideoService")).localVideoService;
  const service = await import("twilio-video");
  return (service.default ?? service) as unknown as VideoService;
}
