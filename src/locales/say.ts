import type { IntlShape } from "react-intl";
import { createTexts } from "./createTexts";

let texts: IntlShape = createTexts("en", {}, {});

export const speak = (chosen: IntlShape): void => {
  texts = chosen;
};

/** A plain text in the chosen language, also outside of components: in the device's own dialogs, in what is shared. */
export const say = (id: string, defaultMessage: string, values?: Record<string, string | number>): string =>
  texts.formatMessage({ id, defaultMessage }, values);

/** A country by its ISO code, as the chosen language calls it. */
export const sayCountry = (code: string, english: string): string =>
  texts.locale === "en" ? english : (texts.formatDisplayName(code, { type: "region" }) ?? english);

export const spokenLanguage = (): string => texts.locale;
