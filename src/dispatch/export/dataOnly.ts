/** The cache marks every record with the name of its type, which is no business of a file's reader. */
export const typeMark = "__typename";

/** For JSON texts: leaves those marks out. */
export function dataOnly(key: string, value: unknown): unknown {
  return key === typeMark ? undefined : value;
}
