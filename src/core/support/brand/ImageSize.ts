/** Widths, in pixels, in which the client asks for pictures. */
export const ImageSize = {
  Stream: 768,
  Mobile: 800,
  Desktop: 1200,
  Large: 1920,
  Card: 480,
  Icon: 128,
} as const;
export type ImageSize = (typeof ImageSize)[keyof typeof ImageSize];
