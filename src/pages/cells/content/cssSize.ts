/** A size that somebody typed without a unit counts pixels, as numbers do. */
export const cssSize = <Size extends string | number>(size?: Size): Size | number | undefined =>
  size && !Number.isNaN(Number(size)) ? Number(size) : size;
