import { sayCountry, spokenLanguage } from "../../locales/say";
import { dialCodes } from "./dialCodes";

export type DialCodeRow = { name: string; dialCode: string; code: string };

const rows: DialCodeRow[] = dialCodes.map(([code, english, dialCode]) => ({
  get name() {
    return sayCountry(code, english);
  },
  dialCode,
  code,
}));
const byDialCode = new Map(rows.toReversed().map((row) => [row.dialCode, row]));

const inOrder = new Map<string, DialCodeRow[]>();

/** The countries of the world by their telephone dial codes. */
export const CountryCodes = {
  /** By their names in the chosen language. */
  get codes(): DialCodeRow[] {
    const language = spokenLanguage();
    const known = inOrder.get(language) ?? rows.toSorted((a, b) => a.name.localeCompare(b.name, language));
    inOrder.set(language, known);
    return known;
  },

  /** The country of a number in international form. */
  matchCountry(number: string | null | undefined): DialCodeRow | undefined {
    if (!number || (number.length < 3 && number !== "+1")) return undefined;
    const run = /^\+?\s*(\w{1,4})/.exec(number)?.[1];
    if (!run) return undefined;
    const candidates = [3, 2, 1]
      .filter((length) => run.length >= length)
      .map((length) => `+${run.slice(0, length)}`);
    // Members of the North American numbering plan are written with a blank before their area code.
    if (run.length === 4) candidates.unshift(`+${run[0]} ${run.slice(1)}`);
    return candidates.map((candidate) => byDialCode.get(candidate)).find(Boolean);
  },
};
