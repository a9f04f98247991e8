import { TimeRanges } from "../../core/support/dates/TimeRanges";
import { isMissing } from "../../core/support/documents/isMissing";
import { typeableNumber } from "../../core/support/numbers/numbers";
import type { PopupOption } from "../../ui/forms/PopupValueDisplay";
import type { CaptureName } from "../capture/captureKinds";
import { dynamicEntries, readDynamicSettings } from "../capture/choice/dynamicEntries";
import { Tracker } from "../trackers/Tracker";
import ChosenOptions, { type ChosenOption } from "./ChosenOptions";
import type { DisplayProperty } from "./DisplayProperty";
import DrawnValue from "./DrawnValue";
import DurationText from "./DurationText";
import { block, convert, type DisplayKind, displayKinds, isAmount, raw, text } from "./displayKinds";
import type { ShownValue } from "./ShownValue";
import { friendly } from "./valueTexts";

/** Numbers that somebody typed are stored as texts, in the notation of machines. */
const typed = (value: unknown) => friendly(typeof value === "string" ? typeableNumber(value) : value);

const number: DisplayKind = { cell: ({ value }) => typed(value) };

const measure: DisplayKind = {
  cell: ({ value, property }) =>
    isMissing(value) ? friendly(value) : `${typed(value)} ${property.$capture?.base ?? ""}`.trim(),
};

const duration: DisplayKind = {
  cell: ({ value }) => (isAmount(value) ? <DurationText seconds={Number(value)} /> : friendly(value)),
};

const timeOfDay: DisplayKind = {
  cell: ({ value }) => {
    const isTime = !isMissing(value) && TimeRanges.rangeToPair(String(value)).every(Number.isFinite);
    return isTime ? <span className="text-nowrap">{TimeRanges.range(String(value))}</span> : friendly(value);
  },
};

/** Shows the options by which members know the stored values. */
function chosen(optionOf: (value: string, property: ShownValue["property"]) => ChosenOption | undefined) {
  return {
    cell: ({ value, property }) => {
      // Where a rule locks the choices, false is stored in their place.
      const values = [value].flat().filter((each) => !isMissing(each) && each !== false);
      if (values.length === 0) return friendly(undefined);
      return (
        <ChosenOptions
          options={values.map((each) => optionOf(String(each), property) ?? { text: friendly(each) })}
        />
      );
    },
  } satisfies DisplayKind;
}

const icons = chosen((value, { $capture }) => {
  const { title, ...look } =
    ($capture?.list && Object.hasOwn($capture.list, value) && $capture.list[value]) || {};
  return title ? { text: title, ...look } : undefined;
});

const popup = chosen((value, { $data }) => {
  const options = ($data?.source ?? []) as readonly PopupOption[];
  const option = options.find((each) => String(each.value) === value);
  return option?.display ? { text: option.display, icon: option.icon, color: option.color } : undefined;
});

/** Its entries stand beside it, each under a key of its own. */
const dynamic: DisplayKind = {
  valueIn: (values, { $capture }) => {
    const settings = readDynamicSettings($capture);
    const entries = settings ? dynamicEntries(settings, values) : [];
    return entries.length > 0 ? entries.map((entry) => ({ ...entry, value: values[entry.key] })) : undefined;
  },
  cell: ({ value, ...shown }) => {
    const property = shown.property.$capture?.schema?.value ?? {};
    const { cell, row } = displayKindOf(property);
    if (!value) return friendly(undefined);
    return (value as { key: string; caption?: string; value: unknown }[]).map(({ key, caption, value }) => (
      <div key={key}>
        {caption ?? key}: <DrawnValue draw={cell ?? row} shown={{ ...shown, property, value }} />
      </div>
    ));
  },
};

/** How a value is shown whose schema asks for nothing else: by the way in which it was entered. */
const enteredKinds: Readonly<Record<CaptureName, DisplayKind>> = {
  text,
  readonly: text,
  location: text,
  number,
  measure,
  block,
  dropdown: text,
  radio: text,
  autocomplete: text,
  popup,
  boolean: text,
  check: text,
  "icon-multi": icons,
  iconMulti: icons,
  dynamic,
  range: text,
  rating: text,
  stars: text,
  convert,
  time: duration,
  timer: duration,
  "clock-range": timeOfDay,
  "clock-single": timeOfDay,
  title: text,
  quote: block,
  help: text,
  static: text,
  "horizontal-rule": text,
  horizontalRule: text,
  trigger: text,
};

/** The newest form of each kind that this client can draw. */
const newestForm = 1;

/**
 * How a property's value is shown: as its schema says in a clause such as "chart:2", otherwise as it was entered. A value
 * whose form is newer than this client stands as it is stored.
 */
export function displayKindOf(property: DisplayProperty): DisplayKind {
  const [name = "", form = newestForm] = String(Tracker.getAttr("displayAs", property)).split(":");
  if (Number(form) > newestForm) return raw;
  if (name !== "text" && Object.hasOwn(displayKinds, name)) return displayKinds[name]!;
  const entered = String(Tracker.getAttr("captureAs", property));
  // A template makes a text of its own.
  if (property.$template || !Object.hasOwn(enteredKinds, entered)) return text;
  return enteredKinds[entered as CaptureName];
}
