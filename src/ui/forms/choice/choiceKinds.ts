import { say } from "../../../locales/say";
import { defaultWhileEmpty, type FieldKindRecord } from "../FieldKindRecord";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import TimeZoneSelect, { guessedTimeZone } from "../TimeZoneSelect";
import BooleanField from "./BooleanField";
import CheckboxListField from "./CheckboxListField";
import { EntityStatusDisplay, LanguageDisplay, StatusDisplay } from "./choiceDisplays";
import { nameInList, nameInRecord, namesInList } from "./choiceNames";
import DocumentChoiceField, { valueWithin } from "./DocumentChoiceField";
import DropdownField from "./DropdownField";
import KeyedSelectField from "./KeyedSelectField";
import LanguageField from "./LanguageField";
import PluckField from "./PluckField";
import { namesOf } from "./pluck";
import RadioField from "./RadioField";
import RadioListField from "./RadioListField";
import StatusSwitch from "./StatusSwitch";

const fruit = [
  ["apple", "Apple"],
  ["pear", "Pear"],
  ["plum", "Plum"],
];

export const choiceKinds = {
  dropdown: {
    Part: DropdownField,
    nameOf: nameInList,
    samples: [{ title: "Dropdown", opts: fruit, value: "pear" }],
  },
  documentChoice: {
    Part: DocumentChoiceField,
    nameOf: (text, field) => nameInList(valueWithin(text, field.config), field) ?? "",
    samples: [
      {
        title: "Within a document",
        opts: fruit,
        config: { within: "taste.fruit" },
        value: '{"taste":{"fruit":"plum"}}',
      },
    ],
  },
  select: {
    Part: KeyedSelectField,
    nameOf: nameInRecord,
    start: defaultWhileEmpty,
    samples: [{ title: "Select", opts: { "YYYY-MM-DD": "Day", "YYYY-ww": "Week" }, value: "YYYY-ww" }],
  },
  map: {
    Part: KeyedSelectField,
    nameOf: nameInRecord,
    start: defaultWhileEmpty,
    samples: [{ title: "Map", opts: { kg: "Kilograms", lb: "Pounds" }, value: "kg" }],
  },
  boolean: {
    Part: BooleanField,
    nameOf: (value) => (value ? say("field.true", "True") : say("field.false", "False")),
    // A stored false is an answer, not a missing value.
    start: (props) => (props.value == null ? SelectOptions.getDefaultValue(props) : undefined),
    samples: [{ title: "Yes or no", value: true }],
  },
  language: {
    Part: LanguageField,
    Display: LanguageDisplay,
    start: defaultWhileEmpty,
    samples: [{ title: "Language", value: "de" }],
  },
  timezone: {
    Part: TimeZoneSelect,
    start: ({ value, isAboutOthers }) => (value || isAboutOthers ? undefined : guessedTimeZone()),
    samples: [{ title: "Time zone", value: "Europe/Berlin" }],
  },
  pluck: {
    Part: PluckField,
    start: defaultWhileEmpty,
    reads(props: FieldWidgetProps) {
      const { path } = namesOf(props);
      return path === "." ? "all" : [path];
    },
    samples: [{ title: "From the same document", opts: { path: "variants", key: "handle" }, value: "long" }],
  },
  radio: {
    Part: RadioField,
    nameOf: nameInList,
    samples: [{ title: "Radio buttons", opts: fruit, value: "plum" }],
  },
  radioList: {
    Part: RadioListField,
    nameOf: nameInList,
    samples: [{ title: "List of radio buttons", opts: fruit, value: "apple" }],
  },
  checkbox: {
    Part: CheckboxListField,
    nameOf: namesInList,
    samples: [{ title: "Checkboxes", opts: fruit, value: ["pear", "plum"] }],
  },
  status: { Part: StatusSwitch, Display: StatusDisplay, samples: [{ title: "Status", value: "active" }] },
  entitystatus: {
    Part: StatusSwitch,
    Display: EntityStatusDisplay,
    samples: [{ title: "Status of an entity", value: "retired" }],
  },
} satisfies Record<string, FieldKindRecord>;
