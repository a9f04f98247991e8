import { nativeShell } from "./platform/nativeShell";
import { settings } from "./platform/settings";

/** Phones keep the client open for days. */
const mostLines = 5000;

/** The log of this run, kept in memory; the about page and the sign-in error page show and share it. */
export class Log {
  static readonly log: string[] = [];

  static info(value?: unknown): void {
    Log.add("(i) ", value);
    Log.debug(value);
  }

  static error(value?: unknown): void {
    if (Array.isArray(value)) {
      for (const entry of value) Log.error(entry);
      return;
    }
    Log.add("(e) ", value);
    Log.live(value);
  }

  static debug(value?: unknown): void {
    if (!nativeShell.isPresent) console.log(value);
  }

  /** The place to report errors live from. */
  static live(_value?: unknown): void {}

  static verbose(): string {
    return settings.VERBOSE;
  }

  static text(value?: unknown): string {
    if (value === undefined || value === null) return "";
    // An error has no fields of its own in JSON.
    if (value instanceof Error) return value.message;
    return typeof value === "object" ? JSON.stringify(value) : String(value);
  }

  private static add(prefix: string, value: unknown) {
    Log.log.push(prefix + Log.text(value));
    if (Log.log.length > mostLines) Log.log.shift();
  }
}
