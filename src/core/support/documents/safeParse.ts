import { Log } from "../Log";

/** Stored JSON as a value; a text that is no JSON is logged and gives the fallback. */
// biome-ignore lint/suspicious/noExplicitAny: the caller knows what was stored
export function safeParse<T = any>(text: string | null | undefined, fallback?: T): T {
  if (!text) return fallback as T;
  try {
    return JSON.parse(text);
  } catch (failure) {
    Log.error(`Error parsing ${text}`);
    Log.error((failure as Error).message);
    return fallback as T;
  }
}
