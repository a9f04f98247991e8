import { withinStepsOr } from "../../../core/support/documents/steps";
import { type OrgPattern, orgPattern } from "../../../core/support/texts/orgPattern";
import type { PopupOption } from "../../../ui/forms/PopupValueDisplay";
import type { CaptureProperty, CaptureSettings } from "../CaptureProperty";

/** What a well-written "dynamic" property says. */
type DynamicSettings = {
  match: OrgPattern;
  /** The part of a key that tells entries of the same attribute apart. */
  suffix: OrgPattern;
  suffixText: string;
  attribute: CaptureProperty;
  value: CaptureProperty;
};

export function readDynamicSettings(settings: CaptureSettings = {}): DynamicSettings | undefined {
  const match = settings.match || "-\\d+$";
  const field = settings.field || "-\\d+";
  const { attribute, value = {} } = settings.schema ?? {};
  if (!attribute) return undefined;
  try {
    return { match: orgPattern(match), suffix: orgPattern(field), suffixText: field, attribute, value };
  } catch {
    return undefined;
  }
}

/** The keys that hold attributes, each with the text under which members know the attribute. */
export function dynamicEntries({ match, suffix, attribute }: DynamicSettings, document: object) {
  const options = (attribute.$data?.source ?? []) as readonly PopupOption[];
  return withinStepsOr([], "The keys of a dynamic value", () =>
    Object.keys(document)
      .filter((key) => match.test(key))
      .map((key) => {
        const value = suffix.remove(key);
        return { key, caption: options.find((option) => String(option.value) === value)?.display };
      }),
  );
}

/** A key for one more entry of the attribute: one that the document doesn't hold yet. */
export function newEntryKey({ suffixText }: DynamicSettings, attribute: string, document: object): string {
  const keyOf = (number: number) => attribute + suffixText.replace("\\d+", String(number));
  const free = Array.from({ length: 90 }, (_, index) => keyOf(index + 10)).filter(
    (key) => !(key in document),
  );
  if (free.length > 0) return free[Math.floor(Math.random() * free.length)]!;
  let number = 100;
  while (keyOf(number) in document) number++;
  return keyOf(number);
}
