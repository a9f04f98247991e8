import type { PickersLocaleText } from "@mui/x-date-pickers/locales";
import { say } from "../../../locales/say";

/** Where the pickers name a language otherwise than the client does. They speak no Arabic, Malay or Tagalog. */
const packs = {
  cs: "csCZ",
  da: "daDK",
  de: "deDE",
  el: "elGR",
  es: "esES",
  fi: "fiFI",
  fr: "frFR",
  hu: "huHU",
  id: "idID",
  it: "itIT",
  ja: "jaJP",
  ko: "koKR",
  nl: "nlNL",
  no: "nbNO",
  pl: "plPL",
  pt: "ptPT",
  ru: "ruRU",
  sv: "svSE",
  th: "thTH",
  tr: "trTR",
  vi: "viVN",
  zh: "zhCN",
  "zh-tw": "zhTW",
} as const;

/** The pickers' own texts in a language: what a screen reader says of their buttons. */
export async function pickerTexts(language: string): Promise<Partial<PickersLocaleText> | undefined> {
  if (!Object.hasOwn(packs, language)) {
    return { previousMonth: say("date.previous", "Previous"), nextMonth: say("date.next", "Next") };
  }
  const texts = await import("@mui/x-date-pickers/locales");
  return texts[packs[language as keyof typeof packs]].components.MuiLocalizationProvider.defaultProps
    .localeText;
}
