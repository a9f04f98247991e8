import { BrandConfig } from "../brand/BrandConfig";
import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { spokenLanguage } from "./spokenLanguage";

/**
 * How the person at this device writes numbers and dates. The region counts: Spanish has a decimal comma in Spain, and
 * a point in Mexico. While the client speaks its edition's language because nobody has chosen one, the browser knows better.
 */
export function writersLocale(): string {
  // The client speaks a chosen language from the next start on only.
  const store = LocalStore.Instance;
  const chosen = store.isSetGlobal(StorageKeys.languageChosen) && store.getGlobalItem(StorageKeys.language);
  const code = chosen || spokenLanguage.code;
  const [language] = code.split("-");
  const isOwn = chosen || code !== BrandConfig.defaultLanguage();
  const own = isOwn
    ? navigator.languages.find((name) => name.split("-")[0] === language)
    : navigator.languages[0];
  return own && isLocale(own) ? own : code;
}

/** Without a language setting WebKit names that of its system, "C", with which nothing can be written. */
function isLocale(name: string): boolean {
  try {
    return Intl.getCanonicalLocales(name).length > 0;
  } catch {
    return false;
  }
}
