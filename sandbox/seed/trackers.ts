/** A dozen trackers that between them use every way of entering and showing a value. */
import type { OrgRecord } from "../records";
import { newRecord } from "./newRecord";
import type { Random } from "./Random";

type Values = Record<string, unknown>;

/**
 * A seed holds one tracker as written down by hand, plus a recipe for entries. seedTrackers puts
 * `properties` and `options` into the schema text and turns names, colours and formats into fields
 * of the record. `security`, `isForCoaches` and `sample` are not copied there, so code that needs
 * them has to keep hold of the seed itself.
 */
export type TrackerSeed = {
  handle: string;
  name: string;
  icon: string;
  color: string;
  group: string;
  displayFormat: string;
  displayExpression?: string;
  /**
   * Separate from `options.security`, which travels in the schema with its setting and limits.
   * Sleep sets this field alone, weight sets both, so a change to one does not carry over to the
   * other.
   */
  security?: "private";
  /** Only coaches may write entries. */
  isForCoaches?: boolean;
  description: string;
  /**
   * Becomes `$options` of the schema; a seed without it gets an empty object there, so the key
   * exists in either case.
   */
  options?: Values;
  /**
   * The keys are the names under which values are stored. Formats such as `{values.mood}`, compute
   * expressions and samples refer to them as plain text, so the compiler does not notice when one
   * is renamed alone.
   */
  properties: Values;
  /** Values as somebody would enter them; body measures follow the person and change slowly. */
  sample: (random: Random, whose: { size: number; daysAgo: number }) => Values;
};

/**
 * Used twice by the mood tracker: as the list its icons are chosen from and, through the keys, as
 * the stock for its sample. A feeling added here is therefore offered and sampled at once, and a
 * sample cannot contain an unknown one.
 */
const feelings = {
  calm: { icon: "far fa-leaf", color: "#2a9d8f", title: "Calm" },
  cheerful: { icon: "far fa-smile", color: "#f6ae2d", title: "Cheerful" },
  proud: { icon: "far fa-star", color: "#e76f51", title: "Proud" },
  tired: { icon: "far fa-moon", color: "#6d597a", title: "Tired" },
  tense: { icon: "far fa-bolt", color: "#c8553d", title: "Tense" },
};

/**
 * Handles are more than labels: seedRules looks up `intake`, `mood` and `goals` for what starts a
 * rule, and `call` and `coachNote` for what a step opens, so renaming one needs the same change
 * there. Several samples write the choices of an `enum` out a second time; both places have to
 * change together.
 */
export const trackerSeeds: TrackerSeed[] = [
  {
    handle: "mood",
    name: "Mood check-in",
    icon: "far fa-smile",
    color: "#f6ae2d",
    group: "mind",
    displayFormat: "Mood {values.mood} of 5",
    description: "Half a minute for yourself: how is today?",
    properties: {
      mood: {
        title: "How do you feel?",
        type: "number",
        minimum: 1,
        maximum: 5,
        enum: ["rough", "meh", "okay", "good", "great"],
        $capture: {
          as: "rating",
          default: 3,
          icons: ["far fa-frown", "far fa-frown-open", "far fa-meh", "far fa-smile", "far fa-grin-beam"],
        },
        $display: { as: "chart", max: 5, color: "redgreen", show: "value" },
        description: "One is rough, five is great.",
      },
      feelings: {
        title: "What fits?",
        $capture: { as: "icon-multi", list: feelings },
        $display: { as: "text" },
      },
      note: {
        title: "Anything on your mind?",
        $capture: { as: "block", rows: 3 },
        $display: { as: "block" },
      },
    },
    // Numbers start at 2 although the scale starts at 1, so no sample shows the very lowest mood.
    // A 2 still meets the `mood <= 2` scope of the lowMood rule, which a 3 does not. `feelings`
    // holds keys of the shared list, not titles.
    sample: (random) => ({
      mood: random.between(2, 5),
      feelings: random.some(Object.keys(feelings), random.between(1, 2)),
      note: random.pick([
        "Slept well and had time for breakfast.",
        "Long day, but the walk at lunch helped.",
        "A bit much at work. Tomorrow will be calmer.",
        "Laughed a lot with my sister on the phone.",
        "Grey outside, fine inside.",
        "Nervous about Thursday, otherwise good.",
        "Finished what I had put off for weeks.",
        "",
        "",
      ]),
    }),
  },
  {
    handle: "weight",
    name: "Weigh-in",
    icon: "far fa-weight",
    color: "#33658a",
    group: "body",
    security: "private",
    displayFormat: "{values.weight|numeral:0.0} kg",
    description: "Once a week is enough, always at the same time of day.",
    options: { security: { setting: "private", min: "org", max: "private" } },
    properties: {
      weight: {
        title: "Weight",
        type: "number",
        $capture: { as: "convert", unit: "mass", precision: 1 },
        $display: { as: "convert" },
      },
      waist: {
        title: "Waist",
        type: "number",
        $capture: { as: "convert", unit: "length", precision: 0, singleEntry: true },
        $display: { as: "convert" },
      },
      ratio: {
        title: "Waist to weight",
        $capture: {
          as: "compute",
          expression: "values.waist / values.weight",
          scope: { waist: 80, weight: 70 },
        },
        $display: { as: "numeral", format: "0.00" },
      },
    },
    // `size` gives a person their own level, `daysAgo` a slow trend and `random` a little noise.
    // With size 5 and 100 days ago the base is 61 + 35 % 30 = 66, the trend adds 4, and the noise
    // moves the 70 by at most 0.4 either way. On day 0 the same person starts from 66, so the
    // curve falls as time passes.
    sample: (random, { size, daysAgo }) => {
      // The remainder keeps the base between 61 and 90 for whole sizes from zero up. Since 7 and
      // 30 share no factor, thirty sizes in a row give thirty different bases.
      const weight = 61 + ((size * 7) % 30) + daysAgo * 0.04 + random.between(-4, 4) / 10;
      // One decimal, like the field's `precision: 1`: 70.34 becomes 703.4, then 703, then 70.3.
      // Waist comes from the unrounded weight, so both move together; 70 gives 79. `ratio` is left
      // out because its field computes it from these two.
      return { weight: Math.round(weight * 10) / 10, waist: Math.round(weight * 0.6 + 37) };
    },
  },
  {
    handle: "meal",
    name: "Meal",
    icon: "far fa-utensils",
    color: "#758e4f",
    group: "food",
    displayFormat: "{values.what}",
    description: "A photo says more than a list of calories.",
    options: { toolbar: "media" },
    properties: {
      meal: {
        title: "Which meal?",
        enum: ["breakfast", "lunch", "dinner", "snack"],
        default: "lunch",
        $capture: { as: "dropdown" },
        $display: { as: "capitalize" },
      },
      what: { title: "What was on the plate?", $capture: { as: "text" }, $display: { as: "header" } },
      vegetables: {
        title: "With vegetables",
        type: "boolean",
        $capture: { as: "check" },
        $display: { as: "check" },
      },
      portion: {
        title: "Portion",
        $data: {
          source: [
            { value: "small", display: "Small", color: "#86bbd8", icon: "far fa-feather" },
            { value: "right", display: "Just right", color: "#758e4f", icon: "far fa-check" },
            { value: "large", display: "Too much", color: "#c8553d", icon: "far fa-plus" },
          ],
        },
        $capture: { as: "popup" },
        $display: { as: "popup" },
      },
      taste: {
        title: "Taste",
        type: "number",
        maximum: 5,
        default: 4,
        $capture: { as: "stars" },
        $display: { as: "value" },
      },
      photo: { title: "Photo", $capture: { as: "trigger", trigger: "photo" }, $display: { as: "hidden" } },
    },
    // `meal` and `what` are drawn independently, so soup may well turn up as breakfast. `right` is
    // listed twice and thereby takes two of the four places.
    sample: (random) => ({
      meal: random.pick(["breakfast", "lunch", "dinner", "snack"]),
      what: random.pick([
        "Lentil soup with rye bread",
        "Salmon, potatoes and green beans",
        "Oats with berries and walnuts",
        "Chickpea curry with rice",
        "Omelette with spinach and feta",
        "Apple and a handful of almonds",
        "Minestrone with white beans",
        "Rye bread with avocado and egg",
        "Roast chicken, carrots and rice",
        "Yoghurt with plums and oats",
        "Pasta with tomatoes and too much basil",
        "Tofu, broccoli and sesame",
        "Leftover stew, better than yesterday",
      ]),
      vegetables: random.chance(0.7),
      portion: random.pick(["small", "right", "right", "large"]),
      taste: random.between(3, 5),
    }),
  },
  {
    handle: "workout",
    name: "Workout",
    icon: "far fa-running",
    color: "#c8553d",
    group: "movement",
    displayFormat: "{values.activity.label}",
    displayExpression: "values.minutes * values.effort",
    description: "Everything that raises your pulse counts.",
    properties: {
      activity: {
        title: "Activity",
        $data: {
          source: [
            ["Running", "running"],
            ["Cycling", "cycling"],
            ["Swimming", "swimming"],
            ["Strength training", "strength"],
            ["Brisk walk", "walk"],
          ],
        },
        $capture: { as: "autocomplete", placeholder: "Choose or type", addCustom: "Something else" },
        $display: { as: "hidden" },
      },
      duration: { title: "Duration", $capture: { as: "time", format: "hh:mm" }, $display: { as: "hidden" } },
      minutes: {
        title: "Minutes",
        type: "number",
        $capture: { as: "measure", base: "min" },
        $display: { as: "numeral", format: "0" },
      },
      effort: {
        title: "Effort",
        type: "number",
        minimum: 0,
        maximum: 10,
        default: 5,
        enum: ["easy", "all out"],
        $capture: { as: "range" },
        $display: { as: "chart-footer", max: 10, color: "blue" },
      },
      load: {
        title: "Training load",
        $capture: {
          as: "compute",
          expression: "values.minutes * values.effort",
          scope: { minutes: 0, effort: 0 },
        },
        $display: { as: "numeral", format: "0,0" },
      },
    },
    // Both times come from one draw, so `minutes` and `duration` cannot contradict each other.
    // `load` is left to its compute field, which multiplies minutes by effort.
    sample: (random) => {
      // Multiples of five from 15 to 75: a draw of 9 gives 45 minutes.
      const minutes = random.between(3, 15) * 5;
      const [label, value] = random.pick([
        ["Running", "running"],
        ["Cycling", "cycling"],
        ["Strength training", "strength"],
        ["Brisk walk", "walk"],
      ] as const);
      // The activity is an object and not its bare value, because `displayFormat` reads
      // `values.activity.label`. `duration` is the same time in seconds, so 45 minutes are stored
      // as 2700.
      return {
        activity: { label, value, $schema: "simple" },
        duration: minutes * 60,
        minutes,
        effort: random.between(3, 9),
      };
    },
  },
  {
    handle: "sleep",
    name: "Sleep",
    icon: "far fa-moon",
    color: "#6d597a",
    group: "mind",
    security: "private",
    displayFormat: "Slept {values.quality} of 10",
    description: "Note it in the morning, before the day takes over.",
    properties: {
      hours: {
        title: "From when to when?",
        default: "22.5-6.5",
        $capture: { as: "clock-range" },
        $display: { as: "clock-range" },
      },
      quality: {
        title: "How restful?",
        type: "number",
        minimum: 0,
        maximum: 10,
        default: 7,
        $capture: { as: "range", markFormat: "0" },
        $display: { as: "chart-header", max: 10, show: "percentage" },
      },
      woke: {
        title: "Did you wake up at night?",
        type: "boolean",
        $capture: { as: "boolean", input: "radio" },
        $display: { as: "text" },
      },
    },
    // A range is text of the form start-end in decimal hours: 22.5 and 6.5 give `22.5-6.5`, from
    // half past ten to half past six. The end is the smaller number because the night passes
    // midnight, so a length needs 24 added: 6.5 + 24 - 22.5 = 8 hours. `woke` is the text `true`
    // or `false`, unlike the real booleans in meal, goals and intake; a strict comparison with
    // `true` fails on it.
    sample: (random) => ({
      hours: `${random.pick([21.5, 22, 22.5, 23, 23.5])}-${random.pick([5.5, 6, 6.5, 7])}`,
      quality: random.between(4, 9),
      woke: random.chance(0.3) ? "true" : "false",
    }),
  },
  {
    handle: "water",
    name: "Water",
    icon: "far fa-tint",
    color: "#86bbd8",
    group: "food",
    displayFormat: "{values.glasses} glasses",
    description: "Eight glasses a day, more when it is hot.",
    options: { body: "none", emptyValues: "hide" },
    properties: {
      glasses: {
        title: "Glasses today",
        type: "number",
        $capture: { as: "number", label: "≈ 0.25 l" },
        $display: { as: "numeral", expression: "value * 0.25", format: "0.00" },
      },
      tip: {
        title: "A glass before each meal makes half of it.",
        $capture: { as: "static" },
        $display: { as: "hidden" },
      },
    },
    // What is stored is the number of glasses. The field multiplies by 0.25 on display, so 8
    // glasses show as 2.00 there while the tracker's `displayFormat` still says 8.
    sample: (random) => ({ glasses: random.between(3, 11) }),
  },
  {
    handle: "weeklyPhoto",
    name: "Weekly photo",
    icon: "far fa-camera",
    color: "#e76f51",
    group: "body",
    security: "private",
    displayFormat: "Week {values.week}",
    description: "Same place, same light, same clothes.",
    options: { security: { setting: "private", min: "org", max: "private" }, toolbar: "media" },
    properties: {
      week: {
        title: "Week",
        type: "number",
        minimum: 1,
        maximum: 12,
        $capture: { as: "range" },
        $template: "Week {value}",
        $display: { as: "title" },
      },
      photo: {
        title: "Front and side",
        $capture: { as: "trigger", trigger: "photo", attachmentCount: 2 },
        $display: { as: "hidden" },
      },
      reminder: {
        title: "Reminder",
        default: "Progress is hard to see in the mirror and easy to see in pictures.",
        $capture: { as: "quote" },
        $display: { as: "footer" },
      },
    },
    // The week is drawn without regard to the day of the entry, so a series of samples need not
    // count upwards. The reminder repeats the field's `default` by hand; a new wording belongs in
    // both places.
    sample: (random) => ({
      week: random.between(1, 12),
      reminder: "Progress is hard to see in the mirror and easy to see in pictures.",
    }),
  },
  {
    handle: "call",
    name: "Coaching call",
    icon: "far fa-phone",
    color: "#355070",
    group: "coaching",
    displayFormat: "{values.topic}",
    description: "Book half an hour with your coach.",
    options: {
      emptyValues: "hide",
      dateConfig: "date-time-active",
      requireResponse: "enabled",
      requireResponseApply: "confirm",
    },
    properties: {
      topic: {
        title: "What shall we talk about?",
        enum: ["Progress", "Nutrition", "Motivation", "Something else"],
        $capture: { as: "radio" },
        $display: { as: "header" },
      },
      time: {
        title: "When can we ring you instead?",
        $capture: { as: "clock-single" },
        $display: { as: "clock-range" },
      },
      place: {
        title: "Where will you be?",
        $capture: { as: "location", searchOptions: { types: ["address"] } },
        $display: { as: "map-footer" },
      },
      video: { title: "Join the call", $capture: { as: "hidden" }, $display: { as: "start-meeting" } },
      reading: { title: "To read beforehand", $capture: { as: "hidden" }, $display: { as: "url" } },
    },
    // `reading` has a hidden input, so the sample supplies what nobody would type. `time` and
    // `video` stay unset.
    sample: (random) => ({
      topic: random.pick(["Progress", "Nutrition", "Motivation", "Something else"]),
      place: random.pick(["Marienplatz 1, Munich", "Plaza Mayor, Madrid", "Stortorget 2, Stockholm"]),
      reading: random.pick([
        "https://reading.demo.test/small-steps",
        "https://reading.demo.test/better-sleep",
      ]),
    }),
  },
  {
    handle: "goals",
    name: "Weekly goals",
    icon: "far fa-bullseye",
    color: "#2a9d8f",
    group: "mind",
    displayFormat: "{values.headline}",
    description: "Few goals, but yours.",
    properties: {
      intro: {
        title: "Your week",
        description: "Choose what you can do even on a busy day.",
        $capture: { as: "help" },
        $display: { as: "hidden" },
      },
      headline: { title: "This week is about", $capture: { as: "text" }, $display: { as: "heading" } },
      line: { $capture: { as: "horizontal-rule" }, $display: { as: "hidden" } },
      goals: {
        title: "Goals",
        $capture: {
          as: "dynamic",
          match: "-\\d+$",
          field: "-\\d+",
          schema: {
            attribute: {
              title: "Goal",
              $data: {
                source: [
                  { value: "walk", display: "Walk after lunch" },
                  { value: "cook", display: "Cook at home" },
                  { value: "offline", display: "Evenings offline" },
                ],
              },
            },
            value: { title: "Times", default: 3, minimum: 1, maximum: 7, $capture: { as: "range" } },
          },
        },
        $display: { as: "hidden" },
      },
      reached: {
        title: "Goals reached",
        type: "boolean",
        $capture: { as: "boolean" },
        $display: { as: "check" },
      },
    },
    // The goals field is dynamic: its entries are keys of the values themselves, recognised by the
    // pattern `-\d+$`. Draws of 42 and 3 yield `walk-42: 3`, the goal `walk` from the source list,
    // three times. The number keeps keys apart, so one entry could hold the same goal twice; a key
    // without it would not match. Times from 2 to 5 lie within the field's 1 to 7.
    sample: (random) => ({
      headline: random.pick(["Moving a little every day", "Proper lunch breaks", "Going to bed on time"]),
      [`walk-${random.between(10, 99)}`]: random.between(2, 5),
      reached: random.chance(0.5),
    }),
  },
  {
    handle: "breathing",
    name: "Breathing break",
    icon: "far fa-wind",
    color: "#88b7b5",
    group: "mind",
    displayFormat: "{values.seconds} seconds of calm",
    description: "In for four, out for six. Stop whenever you like.",
    options: { body: "none" },
    properties: {
      rhythm: {
        title: "Rhythm",
        default: "slower out than in",
        $capture: { as: "title" },
        $display: { as: "hidden" },
      },
      seconds: {
        title: "Breathe",
        $capture: { as: "timer", autoStart: false },
        $display: { as: "raw" },
      },
      pulse: {
        title: "Pulse afterwards",
        type: "number",
        $capture: { as: "measure", base: "bpm" },
        $display: { as: "numeral", format: "0" },
      },
    },
    // Runs from one to seven minutes, stored as a plain number of seconds that `displayFormat`
    // puts into its sentence.
    sample: (random) => ({
      rhythm: "slower out than in",
      seconds: random.between(60, 420),
      pulse: random.between(54, 82),
    }),
  },
  {
    handle: "intake",
    name: "Getting to know you",
    icon: "far fa-clipboard-list",
    color: "#b5793d",
    group: "coaching",
    security: "private",
    displayFormat: "{values.goal}",
    description: "Your coach reads this before your first call.",
    options: { security: { setting: "private", min: "private", max: "private" }, body: "optional" },
    properties: {
      goal: {
        title: "What brings you here?",
        enum: ["More energy", "Lose weight", "Sleep better", "Less stress"],
        default: "More energy",
        $capture: { as: "radio" },
        $display: { as: "text" },
      },
      height: { title: "Height", $capture: { as: "convert", unit: "length" }, $display: { as: "convert" } },
      allergies: {
        title: "I have allergies",
        type: "boolean",
        $capture: { as: "boolean", input: "check" },
        $display: { as: "check" },
      },
      which: {
        title: "Which ones?",
        $capture: {
          as: "text",
          rule: { setting: "condition", left: "allergies", operator: "is", right: ["true"], action: "hide" },
        },
        $display: { as: "text", rule: { setting: "exists" } },
      },
      town: { title: "Where do you live?", $capture: { as: "location" }, $display: { as: "map" } },
    },
    // `which` is left out even when `allergies` comes out true, so code that reads these entries
    // has to cope with its absence.
    sample: (random) => ({
      goal: random.pick(["More energy", "Lose weight", "Sleep better", "Less stress"]),
      height: random.between(155, 196),
      allergies: random.chance(0.2),
      town: random.pick(["Munich", "Madrid", "Stockholm", "Lisbon"]),
    }),
  },
  {
    handle: "coachNote",
    name: "Coach's note",
    icon: "far fa-notes-medical",
    color: "#555555",
    group: "coaching",
    security: "private",
    isForCoaches: true,
    displayFormat: "{values.headline}",
    description: "Written by coaches. The member can read it.",
    options: {
      security: { setting: "private", min: "private", max: "admin" },
      emptyValues: "hide",
      edit: { author: true, user: false },
    },
    properties: {
      label: {
        title: "Kind",
        default: "follow-up",
        $capture: { as: "readonly" },
        $display: { as: "capitalize" },
      },
      headline: { title: "In a nutshell", $capture: { as: "text" }, $display: { as: "heading" } },
      next: {
        title: "Next step",
        $capture: { as: "block" },
        $display: { as: "footer" },
      },
      when: { title: "Next call", $capture: { as: "hidden" }, $display: { as: "schedule-meeting" } },
    },
    // `label` is the read-only field's default written out again. `when` has a hidden input and is
    // not sampled.
    sample: (random) => ({
      label: "follow-up",
      headline: random.pick([
        "Back on track after a difficult month",
        "Needs a lighter plan",
        "Ready for the next level",
      ]),
      next: random.pick(["Check in on Thursday", "Send the travel recipes", "Invite to the running group"]),
    }),
  },
];

/**
 * Builds a tracker with one hidden field, which carries the title of what was done and which
 * `displayFormat` shows. `contentTitle` falls back to `name` when the last argument is left out.
 * Plan and activity replace format, properties and sample after spreading the result; overrides
 * placed before the spread would be lost.
 */
const guided = (
  handle: string,
  name: string,
  icon: string,
  color: string,
  description: string,
  contentTitle = name,
): TrackerSeed => ({
  handle,
  name,
  icon,
  color,
  description,
  group: "guided",
  displayFormat: "{values.contentTitle}",
  properties: {
    contentTitle: { title: "What", type: "string", $capture: { as: "hidden" }, $display: { as: "hidden" } },
  },
  // Ignores chance and person, so entries sampled from one of these trackers are alike.
  sample: () => ({ contentTitle }),
});

/**
 * Without `usual` the default is undefined. JSON.stringify drops such a key, so the schema text
 * then has no default at all, as with `actual` below.
 */
const hours = (title: string, usual?: string) => ({
  title,
  default: usual,
  $capture: { as: "clock-range" },
  $display: { as: "clock-range" },
});

/** With these, pages and programs write down what was planned and done. Nobody chooses them. */
export const guidedTrackers: TrackerSeed[] = [
  {
    ...guided("plan", "Plan of the day", "far fa-calendar-check", "#758e4f", "What you want to do, and when"),
    displayFormat: "Planned",
    properties: {
      walk: hours("Walk", "7-7.5"),
      cook: hours("Cook", "18-19"),
      read: hours("Read", "21-21.5"),
    },
    // Equal to the three defaults above, as if the plan had been accepted unchanged. Replacing
    // `properties` drops `contentTitle`, so the sample has to be replaced as well.
    sample: () => ({ walk: "7-7.5", cook: "18-19", read: "21-21.5" }),
  },
  {
    ...guided("activity", "Activity", "far fa-check", "#758e4f", "What you did of your plan"),
    displayFormat: "{values.title}",
    properties: { actual: hours("When was it?"), memo: { title: "How was it?", type: "string" } },
    // `title` and `activity` are not among the properties. The format reads `title`, while
    // `activity` names the plan's key `walk`, and `actual` matches the hours planned for it.
    sample: () => ({ title: "Walk", activity: "walk", actual: "7-7.5" }),
  },
  guided(
    "training",
    "Training",
    "far fa-dumbbell",
    "#c8553d",
    "Done with the client's help",
    "Gentle workout: quiet strength",
  ),
  guided("pause", "Pause", "far fa-leaf", "#2a9d8f", "A few minutes of quiet", "Ten quiet minutes"),
  guided("lesson", "Lesson", "far fa-book", "#33658a", "Something worth reading", "Why small steps last"),
];

/**
 * Makes one record per seed, in the order given. `orgKey` enters the scope handed to newRecord:
 * `willow` leads to `willow/tracker`, which sets one organisation's `mood` apart from another's.
 * The seeds are read and not changed, so one list can serve several organisations.
 */
export function seedTrackers(orgKey: string, seeds: TrackerSeed[]): OrgRecord[] {
  return seeds.map((seed) => {
    const { handle, name, icon, color, group, displayFormat, displayExpression, description } = seed;
    // Title and description stand here and again on the record, both taken from the seed. The
    // properties are still the seed's own objects at this point; turning them into text below
    // gives each record a copy that later changes to a seed do not reach.
    const schema = {
      title: name,
      description,
      type: "object",
      properties: seed.properties,
      $options: seed.options ?? {},
    };
    return newRecord(`${orgKey}/tracker`, handle, name, {
      displayName: name,
      icon,
      color,
      description,
      displayFormat,
      displayExpression,
      handleGroup: group,
      share: "public",
      config: "{}",
      schemaText: JSON.stringify(schema),
    });
  });
}
