import { withoutTurns } from "../support/texts/texts";

/**
 * The address of a stored file. Its name may hold signs that mean something else in an address: in "run?.jpg" no query
 * begins, as names never hold a "=". What is escaped already isn't escaped twice.
 */
export function fileAddress(url: string): string {
  const [, path = "", query = ""] = /^(.*?)(\?[^?]*=.*)?$/s.exec(url) ?? [];
  return (
    encodeURI(path)
      .replace(/%25(?=[0-9a-f]{2})/gi, "%")
      .replace(/[?#]/g, encodeURIComponent) + query
  );
}

/** Beside each uploaded video the platform keeps a smaller one and a picture, once they are made. */
export function videoAddresses(url: string): { sources: string[]; poster?: string } {
  // A file that is still on its way to the platform.
  if (url.startsWith("blob:")) return { sources: [url] };
  const address = fileAddress(url);
  const base = address.replace(/\.[^./]*$/, "");
  const small = `${base}-mobile.mp4`;
  return { sources: [small, small, address], poster: `${base}-preview.0000000.jpg` };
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
