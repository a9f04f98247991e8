import type { PictureKind } from "../pictures/Album";
import type { TrackerSeed } from "../trackers";

type Look = { handle: string; name: string; icon: string; color: string };

export type ProgramStory = {
  handle: string;
  name: string;
  duration: number;
  color: string;
  sku: string;
  description: string;
  /** Titles of the days, from the start again when they run out. */
  days: string[];
  /** What to do each day, by the tracker that it is entered with. */
  daily: { tracker: string; title: string; icon: string }[];
  weekly: { tracker: string; title: string; icon: string };
};

type PostStory = {
  lane: string;
  title?: string;
  text: string;
  pictures?: PictureKind[];
  /** What readers are asked for; "response" by an entry of the tracker. */
  asks?: "answer" | "confirm" | "response";
  tracker?: string;
  /** When it takes place, for what one can come to. */
  hour?: number;
  /** Handles of dispatch labels. */
  labels?: string[];
  /** From different members, in this order. */
  replies?: string[];
};

/** A number made of the entries of one tracker. */
export type TrackerFigure = {
  title: string;
  tracker: string;
  pick?: string;
  apply?: string;
  format?: string;
};

/** The words and colours of the pages that an organisation built for its people. */
type HomeStory = {
  /** One of the client's own pictures. */
  image: string;
  /** From light to strong, for cells of tables. */
  shades: [string, string, string];
  /** What to do each day; done once the number has reached the goal. */
  today: (TrackerFigure & {
    instruction: string;
    complete: string;
    goal: number;
    zero?: string;
    singular?: string;
    plural?: string;
    color?: string;
    image?: string;
  })[];
  charts: [HomeChart, HomeChart];
  week: TrackerFigure[];
};

type HomeChart = TrackerFigure & {
  heading: string;
  /** Days without an entry are no zeros. */
  hasGaps?: boolean;
  settings?: Record<string, unknown>;
};

/** What an organisation is about and what its people say: the words of its demo data. */
export type OrgStory = {
  /** Whether members look after relatives here. */
  isForFamilies: boolean;
  trackers: TrackerSeed[];
  swimlanes: (Look & { share?: "private" })[];
  /** What members are besides. */
  titles: string[];
  /** Newest first. */
  posts: PostStory[];
  /** Short texts that members write for themselves. */
  notes: string[];
  /** What they photograph. */
  motifs: PictureKind[];
  managedChannels: (Look & { description: string; welcome: string })[];
  /** Talks of a member with the coach; the member begins. */
  conversations: string[][];
  /** The same in the first managed channel. */
  supportCases: string[][];
  /** Talks of a circle of members and of a group; each text by the next person. */
  circle: { name: string; icon: string; talk: string[] };
  group: { name: string; icon: string; talk: string[] };
  /** What the coach tells everybody. */
  announcements: string[];
  /** Pages in the notebook. */
  pages: { handle: string; name: string; display: string }[];
  /** Small tables of texts that admins keep for their scripts. */
  droplets: {
    handle: string;
    name: string;
    description: string;
    rows: [title: string, content: string, rule?: string][];
  }[];
  shortcuts: { title: string; icon: string; tracker: string }[];
  /** The lines of the figures in a profile. */
  figures: { icon: string; title: string; handles: string[] }[];
  home: HomeStory;
  programs: { main: ProgramStory; short: ProgramStory };
};
