import { NativeBridge } from "../device/NativeBridge";
import { BrandConfig } from "../support/brand/BrandConfig";
import { setDateLanguage } from "../support/dates/dates";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { spokenLanguage } from "../support/platform/spokenLanguage";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";

const familyNameFirst = ["ja", "zh", "zh-tw"];

/** Other names of languages that the client speaks. Chinese is written as its script says, or else its place. */
const aliases: readonly [RegExp, string][] = [
  [/^zh\b(?!.*hans).*-(hant|tw|hk|mo)\b/, "zh-tw"],
  [/^(nb|nn)\b/, "no"],
  [/^fil\b/, "tl"],
  [/^in\b/, "id"],
];

/** The language that the client speaks: the person's choice, else the device's, else the edition's. */
export class LanguageService {
  // biome-ignore format: one list
  static readonly langs: readonly string[] = [
    "ja", "ar", "cs", "da", "de", "el", "es", "fi", "fr", "hu", "id", "it", "ko", "ms",
    "nl", "no", "pl", "pt", "ru", "sv", "th", "tl", "tr", "vi", "zh", "zh-tw", "en",
  ];

  static language(): string {
    return spokenLanguage.code;
  }

  static isFirstLast(): boolean {
    return familyNameFirst.includes(LanguageService.language());
  }

  /** A profile can name it as a device does. */
  static getSetting(): string | undefined {
    return LanguageService.spoken(LocalStore.Instance.getGlobalItem(StorageKeys.language));
  }

  static currentLanguage(): string {
    return LanguageService.getSetting() ?? BrandConfig.defaultLanguage();
  }

  static initialize(): void {
    if (Platform.notNative) {
      LanguageService.resolve();
      return;
    }
    NativeBridge.getLocale().then(
      ({ language }) => LanguageService.resolve(language),
      () => LanguageService.resolve(),
    );
  }

  /** The texts of the client follow at the next start; dates follow at once. */
  static save(code: string): Promise<void> {
    LocalStore.Instance.setGlobalItem(StorageKeys.language, code);
    return setDateLanguage(code).catch((failure) =>
      Log.error(`Dates in ${code} did not load: ${failure.message}`),
    );
  }

  /** By the person, who then writes numbers and dates as this language does. */
  static choose(code: string): Promise<void> {
    LocalStore.Instance.setGlobalItem(StorageKeys.languageChosen, "true");
    return LanguageService.save(code);
  }

  /** The client's own language for one that a device names, as "pt-BR" or "nb_NO". */
  private static spoken(named: string): string | undefined {
    const tag = named.toLowerCase().replaceAll("_", "-");
    const [, alias] = aliases.find(([pattern]) => pattern.test(tag)) ?? [];
    return [alias, tag, tag.split("-")[0]!].find((code) => code && LanguageService.langs.includes(code));
  }

  private static resolve(ofDevice?: string) {
    const ofEdition = BrandConfig.defaultLanguage();
    const setting = LanguageService.getSetting();
    const wanted = setting || ofDevice || ofEdition;
    const code = LanguageService.spoken(wanted) ?? ofEdition;

    spokenLanguage.code = code;
    Log.info(
      `Current language = ${setting}; resolved = ${ofDevice ?? ofEdition}; provider = ${ofEdition}; using = ${code}`,
    );
    // The screens draw again on this event, so the names of months and days must be there first.
    LanguageService.save(code).then(() => EventBus.send(EventBus.SystemLanguage, code));
  }
}
