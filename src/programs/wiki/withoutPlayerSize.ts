/** Players of old texts have a fixed size, and would not fit. */
export const withoutPlayerSize = (body: string): string => body.replaceAll(/width="415" height="233"/gi, "");
