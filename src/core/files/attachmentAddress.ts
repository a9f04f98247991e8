import { withoutTurns } from "../support/texts";

const isEscaped = /%[0-9a-f]{2}/i;

/** Escapes what an address may not hold. What is escaped already stays, so that it isn't escaped twice. */
export function imageAddress(url: string): string {
  return encodeURI(url).replace(/%25(?=[0-9a-f]{2})/gi, "%");
}

/** The address of a stored file. Its name may hold signs that mean something else in an address, such as "?". */
export function fileAddress(url: string): string {
  const start = url.lastIndexOf("/") + 1;
  const name = url.slice(start);
  return url.slice(0, start) + (isEscaped.test(name) ? name : encodeURIComponent(name));
}

/** Beside each uploaded video the platform keeps a smaller one and a picture, once they are made. */
export function videoAddresses(url: string): { sources: string[]; poster?: string } {
  // A file that is still on its way to the platform.
  if (url.startsWith("blob:")) return { sources: [url] };
  const base = url.replace(/\.[^./]*$/, "");
  const small = `${base}-mobile.mp4`;
  return { sources: [small, small, url], poster: `${base}-preview.0000000.jpg` };
}

/** The name at the end of an address, as people read it. */
export function fileNameOf(url: string): string {
  const name = url.split("/").at(-1)!;
  try {
    return withoutTurns(decodeURIComponent(name));
  } catch {
    return withoutTurns(name);
  }
}
