/**
 * Maps language codes to the name that each language has for itself. `languages()` returns this
 * one shared object, which is read-only to the type checker alone, so callers must copy it before
 * changing it.
 */
const names: Readonly<Record<string, string>> = {
  ar: "العربية",
  ms: "bahasa Melayu",
  cs: "čeština",
  da: "dansk",
  de: "Deutsch",
  en: "English",
  el: "ελληνικά",
  es: "español",
  fr: "français",
  id: "Bahasa Indonesia",
  it: "italiano",
  pl: "język polski",
  hu: "magyar",
  nl: "Nederlands",
  no: "Norsk",
  pt: "português",
  fi: "suomi",
  sv: "svenska",
  vi: "Tiếng Việt",
  tr: "Türkçe",
  ru: "Русский",
  tl: "Wikang Tagalog",
  ja: "日本語",
  ko: "한국어",
  th: "ไทย",
  zh: "中文",
  "zh-tw": "中文 (漢字)",
};

/** The languages a person can choose, each by its own name. */
export const LanguageList = {
  languages: () => names,
};
