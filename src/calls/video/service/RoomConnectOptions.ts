const isMobile = /Mobile/.test(navigator.userAgent);

/** How every room is entered. The main view asks for large pictures; all others come small. */
export const RoomConnectOptions = {
  bandwidthProfile: {
    video: {
      mode: "collaboration",
      dominantSpeakerPriority: "standard",
      renderDimensions: {
        high: { width: 1920, height: 1080 },
        standard: { width: 1280, height: 720 },
        low: { width: 160, height: 90 },
      },
      ...(isMobile && { maxSubscriptionBitrate: 2_500_000 }),
    },
  },
  dominantSpeaker: true,
  networkQuality: { local: 1, remote: 1 },
  maxAudioBitrate: 16_000,
  preferredVideoCodecs: [{ codec: "VP8", simulcast: true }],
  // What the member has is published once the room is there.
  tracks: [],
};
