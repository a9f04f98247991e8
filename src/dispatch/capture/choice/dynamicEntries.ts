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
export function dynamicEntries(settings: DynamicSettings, document: object) {
  const { match, suffix, attribute } = settings;
  const options = (attribute.$data?.source ?? []) as readonly PopupOption[];
  return withinStepsOr([], "The keys of a dynamic value", () =>
    Object.entries(document)
      // The key of one that was removed stays until the entry is stored.
      .filter(([key, value]) => value !== undefined && match.test(key))
      .map(([key]) => {
        const number = /\d*$/.exec(key)![0];
        const name = suffix.remove(key);
        const option =
          // An attribute such as "omega-3" ends like a key itself.
          options.find(({ value }) => keyOf(settings, String(value), number) === key) ??
          options.find(({ value }) => String(value) === name);
        return { key, caption: option?.display };
      }),
  );
}

const keyOf = ({ suffixText }: DynamicSettings, attribute: string, number: number | string): string =>
  attribute + suffixText.replace("\\d+", String(number));

/** A key for one more entry of the attribute: one that the document doesn't hold yet. */
export function newEntryKey(settings: DynamicSettings, attribute: string, document: object): string {
  const numbered = (number: number) => keyOf(settings, attribute, number);
  const free = Array.from({ length: 90 }, (_, index) => numbered(index + 10)).filter(
    (key) => !(key in document),
  );
  if (free.length > 0) return free[Math.floor(Math.random() * free.length)]!;
  let number = 100;
  while (numbered(number) in document) number++;
  return numbered(number);
}
