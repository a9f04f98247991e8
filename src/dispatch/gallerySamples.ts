import type { CaptureKind } from "./capture/CaptureKind";
import type { CaptureProperty } from "./capture/CaptureProperty";
import type { DisplayKind } from "./display/DisplayKind";
import type { DisplayProperty } from "./display/DisplayProperty";

type CaptureSample = CaptureProperty & { value?: unknown };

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
const faces = ["far fa-frown", "far fa-frown-open", "far fa-meh", "far fa-smile", "far fa-grin-beam"];
const goals = [
  { value: "walk", display: "Walk after lunch" },
  { value: "cook", display: "Cook at home" },
];

/** One property of every capture kind, some of them twice where the kind has several faces. */
export const captureSamples: { kind: CaptureKind; sample: CaptureSample }[] = [
  { kind: "text", sample: { title: "What was on the plate?", value: "Lentil soup with rye bread" } },
  { kind: "readonly", sample: { title: "Kind", value: "follow-up" } },
  { kind: "block", sample: { title: "Anything on your mind?", $capture: { rows: 3 } } },
  { kind: "number", sample: { title: "Glasses today", value: "6", $capture: { label: "≈ 0.25 l" } } },
  { kind: "measure", sample: { title: "Pulse afterwards", value: "64", $capture: { base: "bpm" } } },
  {
    kind: "dropdown",
    sample: {
      title: "Diet",
      enum: ["low-fat", "low-carb", "vegan"],
      default: "vegan",
      $display: { as: "capitalize" },
    },
  },
  {
    kind: "radio",
    sample: { title: "What shall we talk about?", enum: ["Progress", "Nutrition", "Motivation"] },
  },
  {
    kind: "autocomplete",
    sample: {
      title: "Activity",
      $data: {
        source: [
          ["Running", "running"],
          ["Swimming", "swimming"],
          ["Brisk walk", "walk"],
        ],
      },
    },
  },
  { kind: "popup", sample: { title: "Portion", value: "right", $data: { source: portions } } },
  { kind: "boolean", sample: { title: "Goals reached", value: true } },
  { kind: "boolean", sample: { title: "I have allergies", $capture: { input: "check" } } },
  {
    kind: "boolean",
    sample: { title: "Did you wake up at night?", value: "false", $capture: { input: "radio" } },
  },
  { kind: "check", sample: { title: "With vegetables", value: true } },
  { kind: "help", sample: { title: "Your week", description: "Choose what you can do even on a busy day." } },
  { kind: "horizontal-rule", sample: { title: "Goals" } },
  { kind: "static", sample: { title: "A glass before each meal makes half of it." } },
  { kind: "title", sample: { value: "halfway-there" } },
  {
    kind: "quote",
    sample: { value: "Progress is hard to see in the mirror and **easy to see** in pictures." },
  },
  { kind: "range", sample: { title: "Effort", default: 5, enum: ["easy", "all out"] } },
  { kind: "range", sample: { title: "Energy in percent", value: 35, maximum: 100, multipleOf: 5 } },
  {
    kind: "rating",
    sample: {
      title: "How do you feel?",
      minimum: 1,
      maximum: 5,
      enum: ["rough", "meh", "okay", "good", "great"],
      $capture: { default: 3, icons: faces },
    },
  },
  {
    kind: "rating",
    sample: { title: "Back pain", enum: ["none", "strong"], value: 2, $capture: {} },
  },
  {
    kind: "rating",
    sample: { title: "Appetite", maximum: 8, $capture: { icons: [faces[0]!, faces[2]!, faces[4]!] } },
  },
  { kind: "stars", sample: { title: "Taste", default: 4 } },
  {
    kind: "icon-multi",
    sample: {
      title: "What fits?",
      value: ["calm"],
      enum: Object.keys(feelings),
      $capture: { list: feelings },
    },
  },
  {
    kind: "icon-multi",
    sample: { title: "What else?", enum: ["proud", "tired"], $capture: { list: feelings, orient: "list" } },
  },
  {
    kind: "trigger",
    sample: { title: "Front and side", $capture: { trigger: "photo", attachmentCount: 2 } },
  },
  { kind: "trigger", sample: { title: "Show the exercise", $capture: { trigger: "video" } } },
  { kind: "trigger", sample: { title: "Read the guide", $capture: { trigger: "wiki", wiki: "guide" } } },
  { kind: "trigger", sample: { title: "Take a picture", $capture: { trigger: "camera" } } },
  { kind: "location", sample: { title: "Where do you live?", value: "Munich" } },
  { kind: "convert", sample: { title: "Height", value: 172, $capture: { unit: "length" } } },
  { kind: "convert", sample: { title: "Weight", value: 70.5, $capture: { unit: "mass" } } },
  {
    kind: "dynamic",
    sample: {
      title: "Goals",
      $capture: {
        match: "-\\d+$",
        field: "-\\d+",
        schema: {
          attribute: { title: "Goal", $data: { source: goals } },
          value: { title: "Times", default: 3, minimum: 1, maximum: 7, $capture: { as: "range" } },
        },
      },
    },
  },
  { kind: "time", sample: { title: "Duration", value: 2700, $capture: { format: "hh:mm" } } },
  { kind: "time", sample: { title: "Fastest lap", value: 83, $capture: { format: "mm:ss" } } },
  { kind: "timer", sample: { title: "Breathe", value: 75, $capture: { autoStart: false } } },
  { kind: "clock-range", sample: { title: "From when to when?", default: "22.5-6.5" } },
  { kind: "clock-single", sample: { title: "Time", default: "current" } },
];

/** A value for every display kind. */
export const displaySamples: { kind: DisplayKind; sample: DisplayProperty & { value?: unknown } }[] = [
  { kind: "header", sample: { title: "This week is about", value: "Moving a little every day" } },
  {
    kind: "chart",
    sample: {
      title: "How do you feel?",
      description: "One is rough, five is great.",
      value: 4,
      $display: { max: 5 },
    },
  },
  {
    kind: "chart-header",
    sample: { title: "How restful?", value: 7, $display: { max: 10, show: "percentage" } },
  },
  { kind: "map", sample: { title: "Place", value: "Marienplatz 1, Munich" } },
  { kind: "url", sample: { title: "To read", value: "https://reading.demo.test/small-steps" } },
  { kind: "title", sample: { title: "Week", value: "halfway-there" } },
  { kind: "text", sample: { title: "What fits?", value: ["calm", "proud"] } },
  { kind: "text", sample: { title: "Not filled in" } },
  { kind: "capitalize", sample: { title: "Diet", value: "low-fat" } },
  {
    kind: "numeral",
    sample: { title: "Litres", value: "6", $display: { expression: "value * 0.25", format: "0.00" } },
  },
  { kind: "check", sample: { title: "With vegetables", value: true } },
  { kind: "raw", sample: { title: "As stored", value: { steps: 9000 } } },
  { kind: "convert", sample: { title: "Height", value: 172, $capture: { unit: "length" } } },
  { kind: "convert", sample: { title: "Weight", value: 70.5, $capture: { unit: "mass" } } },
  { kind: "clock-range", sample: { title: "Sleep", value: "22.5-6.5" } },
  { kind: "popup", sample: { title: "Portion", value: "right", $data: { source: portions } } },
  {
    kind: "block",
    sample: { title: "Notes", value: "Long day, but the walk helped.\nMore: https://example.org" },
  },
  { kind: "start-meeting", sample: { title: "Join the call", value: "room-1" } },
  { kind: "schedule-meeting", sample: { title: "Next call", value: "room-2" } },
  { kind: "hidden", sample: { title: "Nobody sees this", value: "secret" } },
  { kind: "footer", sample: { title: "Next step", value: "Check in on Thursday" } },
  { kind: "chart-footer", sample: { title: "Effort", value: 8, $display: { max: 10, color: "blue" } } },
  { kind: "map-footer", sample: { title: "Meeting point", value: "Plaza Mayor, Madrid" } },
];
