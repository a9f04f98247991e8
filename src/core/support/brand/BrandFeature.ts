export const BrandFeature = {
  /** The number beside the inbox line. */
  InboxCount: 0,
} as const;
export type BrandFeature = (typeof BrandFeature)[keyof typeof BrandFeature];
