import { BrandConfig } from "../brand/BrandConfig";
import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { spokenLanguage } from "./spokenLanguage";

/**
 * How the person at this device writes numbers and dates. The region counts: Spanish has a decimal comma in Spain, and
 * a point in Mexico. While the client speaks its edition's language because nobody has chosen one, the browser knows better.
 */
export function writersLocale(): string {
  const { code } = spokenLanguage;
  const isChosen =
    code !== BrandConfig.defaultLanguage() || LocalStore.Instance.isSetGlobal(StorageKeys.languageChosen);
  const [language] = code.split("-");
  const own = isChosen
    ? navigator.languages.find((name) => name.split("-")[0] === language)
    : navigator.languages[0];
  return own ?? code;
}
