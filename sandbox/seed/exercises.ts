/** Exercises with drawings of our own. */
import type { OrgRecord } from "../records";
import { newRecord } from "./newRecord";

type Point = [x: number, y: number];
/** Head, then lines from joint to joint. */
type Pose = { head: Point; lines: Point[][] };

type ExerciseSeed = {
  handle: string;
  title: string;
  introduction: string;
  kind?: string;
  /** A warm-up or a stretch, where it is no exercise. */
  support?: "warmup" | "stretch";
  color: string;
  poses: Pose[];
  profile: Record<string, unknown>;
  equipment?: string[];
  good: string;
  poor: string;
};

const standing = (arms: Point[][]): Pose => ({
  head: [100, 38],
  lines: [
    [
      [100, 58],
      [100, 108],
    ],
    [
      [100, 108],
      [88, 142],
      [86, 178],
    ],
    [
      [100, 108],
      [112, 142],
      [114, 178],
    ],
    ...arms,
  ],
});
const hanging: Point[][] = [
  [
    [100, 66],
    [84, 90],
    [80, 116],
  ],
  [
    [100, 66],
    [116, 90],
    [120, 116],
  ],
];
const lying = (hand: Point, lift: number): Pose => ({
  head: [44, 118 - lift],
  lines: [
    [
      [60, 128 - lift],
      [110, 142 - lift / 2],
    ],
    [
      [110, 142 - lift / 2],
      [172, 172],
    ],
    [[66, 130 - lift], hand, [66, 174]],
  ],
});

const seeds: ExerciseSeed[] = [
  {
    handle: "squats",
    title: "Squats (body weight)",
    introduction: "Down as if to a chair, and up again.",
    kind: "legs",
    color: "#cfe8e4",
    poses: [
      standing(hanging),
      {
        head: [92, 66],
        lines: [
          [
            [92, 86],
            [78, 128],
          ],
          [
            [78, 128],
            [118, 138],
            [104, 178],
          ],
          [
            [92, 92],
            [128, 96],
            [158, 92],
          ],
        ],
      },
    ],
    profile: { sets: 3, low: 8, high: 12, countUnit: "repetitions", restType: "seconds", rest: 20 },
    equipment: ["body"],
    good: "Heels stay on the floor, knees point where the toes point.",
    poor: "Knees that fall inwards.",
  },
  {
    handle: "push-ups",
    title: "Push-ups",
    introduction: "On your knees is fine, too.",
    kind: "chest",
    color: "#f7dfc9",
    poses: [lying([70, 150], 16), lying([88, 158], 0)],
    profile: { sets: 2, max: "failure", countUnit: "repetitions", restType: "seconds", rest: 30 },
    equipment: ["mat"],
    good: "One straight line from head to heel.",
    poor: "A back that sags.",
  },
  {
    handle: "plank",
    title: "Plank",
    introduction: "Hold still and keep breathing.",
    kind: "abs",
    color: "#dcd9ee",
    poses: [lying([66, 152], 6)],
    profile: { sets: 2, low: 20, high: 30, countUnit: "seconds", restType: "seconds", rest: 15 },
    equipment: ["mat"],
    good: "Elbows under the shoulders.",
    poor: "Hips that point to the ceiling.",
  },
  {
    handle: "lunges",
    title: "Lunges",
    introduction: "A long step forward, one side after the other.",
    kind: "legs",
    color: "#d5e6f3",
    poses: [
      standing(hanging),
      {
        head: [96, 52],
        lines: [
          [
            [96, 72],
            [94, 120],
          ],
          [
            [94, 120],
            [134, 134],
            [132, 178],
          ],
          [
            [94, 120],
            [78, 156],
            [44, 174],
          ],
          [
            [96, 80],
            [88, 104],
            [100, 122],
          ],
        ],
      },
    ],
    profile: { sets: 2, low: 8, high: 8, countUnit: "repetitions", restType: "left-right" },
    equipment: ["body"],
    good: "The front knee stays above the heel.",
    poor: "Leaning far forward.",
  },
  {
    handle: "arm-circles",
    title: "Arm circles",
    introduction: "Large and slow.",
    support: "warmup",
    color: "#f5ecc8",
    poses: [
      standing([
        [
          [100, 66],
          [60, 60],
          [32, 46],
        ],
        [
          [100, 66],
          [140, 60],
          [168, 46],
        ],
      ]),
    ],
    profile: { low: 10, high: 10, countUnit: "reps", restType: "none" },
    good: "Shoulders stay low.",
    poor: "Hurry.",
  },
  {
    handle: "calf-stretch",
    title: "Calf stretch",
    introduction: "Against a wall, heel on the floor.",
    support: "stretch",
    color: "#e9e4dc",
    poses: [
      {
        head: [116, 52],
        lines: [
          [
            [112, 72],
            [98, 118],
          ],
          [
            [98, 118],
            [122, 140],
            [120, 178],
          ],
          [
            [98, 118],
            [72, 146],
            [42, 176],
          ],
          [
            [112, 80],
            [144, 84],
            [170, 70],
          ],
          [
            [174, 30],
            [174, 178],
          ],
        ],
      },
    ],
    profile: { low: 30, high: 30, countUnit: "seconds", restType: "left-right" },
    equipment: ["wall"],
    good: "The back leg is long.",
    poor: "Bouncing.",
  },
];

/** A figure of a few strokes. */
function draw({ head: [x, y], lines }: Pose, color: string): { url: string } {
  const strokes = lines.map((line) => `<polyline points="${line.map((point) => point.join()).join(" ")}"/>`);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200" width="400" height="400"><rect width="200" height="200" fill="${color}"/><path d="M20 183h160" stroke="#fff" stroke-width="4"/><g fill="none" stroke="#264653" stroke-width="11" stroke-linecap="round" stroke-linejoin="round">${strokes.join("")}</g><circle cx="${x}" cy="${y}" r="15" fill="#264653"/></svg>`;
  return { url: `data:image/svg+xml,${encodeURIComponent(svg)}` };
}

function documentOf({
  title,
  introduction,
  kind,
  color,
  poses,
  profile,
  equipment,
  good,
  poor,
}: ExerciseSeed) {
  const frames = poses.map((pose) => draw(pose, color));
  const image = frames.at(-1);
  return {
    task: {
      en: {
        title,
        introduction,
        body: `<p>${introduction}</p><p>Take your time. Stop when something hurts.</p>`,
        equipment,
        goodForms: [{ title: good }],
        badForms: [{ title: poor }],
      },
    },
    images: [{ lang: "en", model: "model-1", previewImage: image, image, slideshow: frames }],
    profiles: [{ level: "default", ...profile }],
    entry: { kind },
  };
}

const entry = (handle: string, instance?: object, orNext?: boolean) => ({
  handle,
  model: "model-1",
  instance,
  orNext,
});

/** One task of each way in which content can run. */
const tasks = [
  {
    handle: "workout",
    schema: "exercise-list",
    title: "Strong in ten minutes",
    image: draw(seeds[0]!.poses[1]!, seeds[0]!.color),
    introduction: "Two rounds at home. A mat and a wall will do.",
    estimatedTime: 10,
    pre: [entry("arm-circles")],
    entries: [
      entry("squats", { sets: 2 }),
      entry("push-ups", { sets: 1 }, true),
      entry("plank", { sets: 1, low: 20, high: 20 }),
      entry("lunges", { sets: 1 }),
    ],
    post: [entry("calf-stretch")],
    cycleWorkout: true,
    cycleCount: 2,
    cycleRest: 30,
  },
  {
    handle: "pick",
    schema: "exercise-chooser",
    title: "One exercise",
    entries: [entry("squats"), entry("plank"), entry("lunges")],
  },
  {
    handle: "choose",
    schema: "task-chooser",
    title: "Choose a workout",
    query: "current user, given tracker [training]",
    chooser: [
      { title: "Gentle", variant: "gentle" },
      { title: "Lively", variant: "lively" },
    ],
    variants: {
      gentle: [
        {
          title: "Slow start",
          introduction: "For a stiff morning.",
          previewImage: draw(seeds[4]!.poses[0]!, seeds[4]!.color),
          entries: [entry("lunges", { sets: 1 })],
        },
        {
          title: "Quiet strength",
          introduction: "Nothing that jumps.",
          previewImage: draw(seeds[2]!.poses[0]!, seeds[2]!.color),
          entries: [entry("plank", { sets: 2 })],
        },
      ],
      lively: [
        {
          title: "Up and down",
          introduction: "You will be warm.",
          previewImage: draw(seeds[0]!.poses[1]!, seeds[0]!.color),
          entries: [entry("squats"), entry("push-ups", { sets: 2 })],
        },
      ],
    },
  },
  {
    handle: "calm",
    schema: "meditation",
    title: "Ten quiet minutes",
    introduction: "Sit down where nobody needs you.",
    estimatedTime: 10,
  },
  {
    handle: "breathe",
    schema: "timed-task",
    title: "Box breathing",
    body: "<p>In through the nose for four, hold for four, out for four, hold for four.</p>",
    time: {
      duration: 1,
      countUnit: "minutes",
      prep: 3,
      rest: 10,
      cycles: 2,
      cycleLabel: "Round",
      soundFinal: "gong",
    },
  },
  {
    handle: "read",
    schema: "lesson",
    title: "Why small steps last",
    introduction: "Something to read over a cup of tea.",
    body: "<h3>Small is strong</h3><p>A habit that takes two minutes survives a bad day. Choose one that follows something you do anyway: a glass of water after brushing your teeth, three deep breaths before you open your mail.</p><p>Write it down where you see it. When you miss a day, don't miss the next.</p>",
  },
  {
    handle: "note",
    schema: "message",
    title: "A word for today",
    body: "<p>You don't have to feel like it. Put on your shoes and see what happens.</p>",
    start: "I will",
  },
  {
    handle: "outside",
    schema: "direct",
    title: "Ten minutes outside",
    values: { minutes: 10 },
  },
];

const lesson = tasks.find(({ schema }) => schema === "lesson")!;
const meditation = {
  title: "Just sit",
  time: 10,
  body: "<p>Feel your feet on the floor. Count ten breaths, and begin again. Thoughts may come and go.</p>",
};

const story = {
  settings: { description: "Half a minute to find out what you need today" },
  story: [
    { message: { en: "Hello! How are you today?" }, action: "message", prompt: "delay", param: "2" },
    {
      message: { en: "Take a breath before you answer." },
      action: "message",
      prompt: "button",
      param: "Done",
    },
    {
      message: { en: "Would you like to write it down?" },
      action: "dispatch",
      prompt: "next",
      param: "Write",
      tracker: "mood",
    },
  ],
};

/** What the days of a program play. */
export const guidedTasks = tasks.map(({ handle, title, schema }) => ({
  handle,
  title,
  tracker: /exercise|chooser/.test(schema) ? "training" : /lesson|message/.test(schema) ? "lesson" : "pause",
}));

export function seedContent(orgKey: string): OrgRecord[] {
  const data = (handle: string, name: string, document: unknown, builder: string, classification = "") =>
    newRecord(`${orgKey}/layout`, handle, name, {
      kind: "data",
      location: "any",
      order: 0,
      classification,
      builder,
      document: JSON.stringify(document),
    });
  return [
    ...seeds.map((seed) => {
      const { handle, title, kind, support } = seed;
      return data(handle, title, documentOf(seed), support ?? "exercise", support ?? `exercise-${kind}`);
    }),
    data("guided", "Guided tasks", { tasks, meditation }, "maintenance", "program"),
    data(
      "small-steps",
      "Why small steps last",
      { tasks: [{ ...lesson, handle: "lesson" }, ...tasks], meditation },
      "maintenance",
      "program",
    ),
    data("check-in", "A quick check-in", story, "assistant", "assistant"),
  ];
}
