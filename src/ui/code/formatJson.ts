import { Log } from "../../core/support/Log";

/** Indents JSON for reading; a text that is none stays as it is. */
export function formatJson(text: string): string {
  try {
    return JSON.stringify(JSON.parse(text || "{}"), null, 2);
  } catch {
    Log.error("bad json");
    return text;
  }
}
