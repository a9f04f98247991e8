import { isRecord } from "../../../core/support/documents/isRecord";
import { say } from "../../../locales/say";
import { isSame } from "../../../ui/forms/choice/FieldSelect";
import type { PopupOption } from "../../../ui/forms/PopupValueDisplay";
import { SelectOptions } from "../../../ui/forms/SelectOptions";
import { asText } from "../../../ui/forms/text/asText";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { CaptureKind } from "../CaptureKind";
import type { CaptureProperty } from "../CaptureProperty";
import BooleanCapture from "./BooleanCapture";
import CheckCapture from "./CheckCapture";
import DropdownCapture from "./DropdownCapture";
import PopupCapture from "./PopupCapture";
import RadioCapture from "./RadioCapture";

const portions = [
  { value: "small", display: "Small", color: "#86bbd8", icon: "far fa-feather" },
  { value: "right", display: "Just right", color: "#758e4f", icon: "far fa-check" },
  { value: "large", display: "Too much", color: "#c8553d", icon: "far fa-plus" },
];
const feelings = {
  calm: { icon: "far fa-leaf", color: "#2a9d8f", title: "Calm" },
  cheerful: { icon: "far fa-smile", color: "#f6ae2d", title: "Cheerful" },
  proud: { icon: "far fa-star", color: "#e76f51", title: "Proud" },
  tired: { icon: "far fa-moon", color: "#6d597a", title: "Tired" },
};

const choiceOf = (given: unknown, { enum: choices = [] }: CaptureProperty) =>
  SelectOptions.getOptionsList({ enum: [...choices] }).find(({ value }) => isSame(value, given))?.value ??
  given;

const icons: CaptureKind = {
  Part: lazyPart(() => import("./IconMultiCapture")),
  read: (given, { $capture }) => {
    const names: unknown[] = Array.isArray(given) ? given : asText(given).split(",");
    const chosen = names
      .map((name) => asText(name).trim())
      .filter((name) => Object.hasOwn($capture?.list ?? {}, name));
    return chosen.length > 0 ? chosen : undefined;
  },
  samples: [
    {
      title: "What fits?",
      value: ["calm"],
      enum: Object.keys(feelings),
      $capture: { list: feelings },
    },
    { title: "What else?", enum: ["proud", "tired"], $capture: { list: feelings, orient: "list" } },
  ],
};

export const choiceKinds = {
  dropdown: {
    Part: DropdownCapture,
    read: choiceOf,
    samples: [
      {
        title: "Diet",
        enum: ["low-fat", "low-carb", "vegan"],
        default: "vegan",
        $display: { as: "capitalize" },
      },
    ],
  },
  radio: {
    Part: RadioCapture,
    read: choiceOf,
    samples: [{ title: "What shall we talk about?", enum: ["Progress", "Nutrition", "Motivation"] }],
  },
  autocomplete: {
    Part: lazyPart(() => import("./AutocompleteCapture")),
    read: (given, { $data }) => {
      if (isRecord(given)) return given;
      const text = asText(given);
      const entries = ($data?.source ?? []) as readonly unknown[][];
      const [label, value] = entries.find((entry) => entry.slice(0, 2).map(String).includes(text)) ?? [
        text,
        text,
      ];
      return { label, value, $schema: "simple" };
    },
    samples: [
      {
        title: "Activity",
        $data: {
          source: [
            ["Running", "running"],
            ["Swimming", "swimming"],
            ["Brisk walk", "walk"],
          ],
        },
      },
    ],
  },
  popup: {
    Part: PopupCapture,
    read: (given, { $data }) =>
      ($data?.source as PopupOption[] | undefined)?.find(({ value }) => isSame(value, given))?.value ?? given,
    reads: ({ $capture }) => ($capture?.auto ? "all" : []),
    samples: [{ title: "Portion", value: "right", $data: { source: portions } }],
  },
  boolean: {
    Part: BooleanCapture,
    // Only "true" and "false" mean something to it.
    read: (given) => (typeof given === "string" ? undefined : Boolean(given)),
    samples: [
      { title: "Goals reached", value: true },
      { title: "I have allergies", $capture: { input: "check" } },
      { title: "Did you wake up at night?", value: "false", $capture: { input: "radio" } },
    ],
  },
  check: {
    Part: CheckCapture,
    // A stored text ticks the box, whatever it says.
    read: (given) => {
      const word = asText(given).trim().toLowerCase();
      return Boolean(given) && word !== "no" && word !== say("button.no", "No").toLowerCase();
    },
    samples: [{ title: "With vegetables", value: true }],
  },
  "icon-multi": icons,
  iconMulti: icons,
  dynamic: {
    Part: lazyPart(() => import("./DynamicCapture")),
    // Its entries stand beside it, each under a key of its own.
    reads: () => "all",
    samples: [
      {
        title: "Goals",
        $capture: {
          match: "-\\d+$",
          field: "-\\d+",
          schema: {
            attribute: {
              title: "Goal",
              $data: {
                source: [
                  { value: "walk", display: "Walk after lunch" },
                  { value: "cook", display: "Cook at home" },
                ],
              },
            },
            value: { title: "Times", default: 3, minimum: 1, maximum: 7, $capture: { as: "range" } },
          },
        },
      },
    ],
  },
} satisfies Record<string, CaptureKind>;
