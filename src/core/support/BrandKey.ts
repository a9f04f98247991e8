/** Editions that places outside `BrandConfig` ask for by name. */
export const BrandKey = {
  Tamburo: "tamburo",
  Ulvasa: "ulvasa",
} as const;
export type BrandKey = (typeof BrandKey)[keyof typeof BrandKey];
