import { settings } from "../../core/support/platform/settings";

export type TranslationResult = {
  text: string;
  /** The language that the service found the text to be in. */
  detectedSource?: string;
  original: string;
  language: string;
};

/** By the keys of the messages. */
export type Translations = Readonly<Record<string, TranslationResult>>;

type Answer = { data?: { translations?: { translatedText: string; detectedSourceLanguage?: string }[] } };

/** An outside service that translates. A build without its key sends nothing. */
export const TranslateService = {
  async translate(original: string, language: string): Promise<TranslationResult | undefined> {
    const { TRANSLATION, TRANSLATION_KEY } = settings;
    if (!TRANSLATION || !TRANSLATION_KEY) return undefined;
    const question = new URLSearchParams({
      q: original.replace(/[\r\n]+/g, "<br/>"),
      target: language,
      key: atob(TRANSLATION_KEY),
    });
    const response = await fetch(`${atob(TRANSLATION)}?${question}`, { mode: "cors" });
    const { data }: Answer = await response.json();
    const translation = data?.translations?.[0];
    return (
      translation && {
        text: translation.translatedText,
        detectedSource: translation.detectedSourceLanguage,
        original,
        language,
      }
    );
  },
};
