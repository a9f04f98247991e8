/** 1 where a row runs from left to right, -1 where it runs the other way. */
export const readingSign = (): 1 | -1 => (document.dir === "rtl" ? -1 : 1);
