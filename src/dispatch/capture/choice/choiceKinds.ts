import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { CaptureKind } from "../CaptureKind";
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

const icons: CaptureKind = {
  Part: lazyPart(() => import("./IconMultiCapture")),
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
    samples: [{ title: "What shall we talk about?", enum: ["Progress", "Nutrition", "Motivation"] }],
  },
  autocomplete: {
    Part: lazyPart(() => import("./AutocompleteCapture")),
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
    samples: [{ title: "Portion", value: "right", $data: { source: portions } }],
  },
  boolean: {
    Part: BooleanCapture,
    samples: [
      { title: "Goals reached", value: true },
      { title: "I have allergies", $capture: { input: "check" } },
      { title: "Did you wake up at night?", value: "false", $capture: { input: "radio" } },
    ],
  },
  check: { Part: CheckCapture, samples: [{ title: "With vegetables", value: true }] },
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
