/*
 * Loads the local service on a local platform and Twilio's otherwise, each only when needed.
 */
import { isLocalPlatform } from "../../../core/support/platform/isLocalPlatform";
import type { VideoService } from "./VideoService";

export async function loadVideoService(): Promise<VideoService> {
  if (isLocalPlatform()) return (await import("../local/localVideoService")).localVideoService;
  const service = await import("twilio-video");
  // Bundlers differ in whether a CommonJS module stands under default.
  return (service.default ?? service) as unknown as VideoService;
}
