import { expect, test } from "vitest";
import { idOf } from "../../../sandbox/ids";
import { Platform } from "../../../sandbox/Platform";
import { selectDispatches } from "../../../sandbox/queries/dispatchQuery";
import type { Asker } from "../../../sandbox/queries/people";
import { countEntries } from "../../../sandbox/queries/statisticsQuery";
import { selectEnrolments, selectMembers } from "../../../sandbox/queries/userQuery";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import {
  conditionHelp,
  dispatchQueryHelp,
  type HelpSection,
  programQueryHelp,
  statsQueryHelp,
  userQueryHelp,
} from "./queryHelp";

const me = idOf("member@demo.test");
const platform = new Platform({}, () => {});
const org = platform.orgs.at(-1)!;
const asker: Asker = {
  org,
  member: org.members.get(me)!,
  today: "2024-03-10",
  channelMembers: (id) => platform.channelMembers(id),
  relatives: (id) => platform.relativesOf(id),
};

const conditions = ["is", "not", "starts", "ends", "contains", "before", "after"].map(
  (operator) => `any ${operator} '2024-03-04' or email empty`,
);
const fields = "any, name, first, last, email, phone, timezone, id, membership, external, login, joined";

/** What admins put in the place of the parts that a form leaves open. */
const fillings: readonly (readonly [part: RegExp, texts: readonly string[]])[] = [
  [
    /\[keyword op '..match..' c\?]\* c: or \| and/,
    [...conditions, ...fields.split(", ").map((name) => `${name} is 'a'`)],
  ],
  [/\[e] \[op] "literal" \[c]\?/, [`body contains "a" or state is "b"`, `body starts "a" and body not "b"`]],
  [
    /Events\* Payload\?/,
    ["answer confirm yes", "like", "bookmark process", "participant leader organizer no"],
  ],
  [/\[\.\.opts]/, ["[public, private, admin, org]"]],
  [/\[states]/, ["[active, completed, graduated]", "[withdrawn, incomplete, refunded]"]],
  [/\[Date range]/, ["from 2024-03-04 to +7 days"]],
  [/\[\.\.[^\]]*]|\[handle list]/, [`[${me}, home]`]],
  [/current\|id/, ["current", me]],
  [/<some user id>/, [me]],
  [/\[date]|\bdate\b/, ["2024-03-04", "2024-03", "2024-March", "today"]],
  [/\[measure]|\bmeasure\b/, ["+2", "-3"]],
  [/\[period]|\bperiod\b/, ["day", "weeks", "isoWeek", "months", "year"]],
  [/\[Number]/, ["10"]],
  [/<field> asc\?\|desc\?/, ["last", "first asc", "name desc", "start", "end"]],
  [/\[field]/, ["name", "first", "last"]],
];

/** All texts that a form of the help stands for. */
function textsOf(form: string): string[] {
  for (const [part, texts] of fillings) {
    if (part.test(form)) return texts.flatMap((text) => textsOf(form.replace(part, text)));
  }
  const [choice, words] = /\[?([\w-]+(?:\|[\w-]+| time(?=$|\|))+)]?/.exec(form) ?? [];
  if (!choice || !words?.includes("|")) return [form];
  return words.split("|").flatMap((word) => textsOf(form.replace(choice, word)));
}

/** Lines that explain a part of the form above them. */
const isNote = (line: string) =>
  /^(opts|Events|Payload|states|Fields?|e|op|c):|^states =|^process\||^withdrawn\||^\(/.test(line);

/** Where the forms of a section stand in a whole query. */
type Places = Record<string, (form: string) => string>;

const whole = (form: string) => form;
const clause = (form: string) => `all users ${form}`;
const ofPeople: Places = {
  Queries: whole,
  "Program queries": whole,
  "User scoping": whole,
  "Program date ranges": whole,
  State: clause,
  Search: clause,
  Sort: clause,
};

const languages: {
  name: string;
  help: readonly HelpSection[];
  run: (text: string, asker: Asker) => unknown;
  places: Places;
}[] = [
  {
    name: "dispatches",
    help: dispatchQueryHelp,
    run: selectDispatches,
    places: {
      "Qualifiers - which users or swimlanes": whole,
      "Trackers, Labels - what kind of dispatch": (form) => clause(form.replace("..", "all trackers")),
      "Security level": clause,
      "Events - filter by dispatch events": clause,
      Search: clause,
      Range: clause,
      Sort: clause,
      Limit: clause,
      Status: clause,
      Examples: whole,
    },
  },
  { name: "people", help: userQueryHelp, run: selectMembers, places: ofPeople },
  { name: "programs", help: programQueryHelp, run: selectEnrolments, places: ofPeople },
  {
    name: "statistics",
    help: statsQueryHelp,
    run: countEntries,
    places: {
      "User selection": (form) => `${form}, all trackers`,
      "Tracker selection": (form) => `all users, ${form.replace("..", "all trackers")}`,
      Criteria: (form) => `all users, all trackers ${form}`,
      Range: (form) => `all users, all trackers ${form}`,
      Search: (form) => `all users, all trackers ${form}`,
      Sort: (form) => `all users, all trackers ${form}`,
      Examples: whole,
    },
  },
];

const forms = languages.flatMap(({ name, help, run, places }) =>
  help.flatMap(({ title, blocks }) =>
    blocks
      .flatMap((block) => block.split("\n"))
      .filter((line) => places[title] && !isNote(line))
      .map((line) => ({ name, line, run, texts: textsOf(line).map(places[title]!) })),
  ),
);

test.each(forms)("$name: $line", ({ run, texts }) => {
  for (const text of texts) expect(() => run(text, asker), text).not.toThrow();
});

test.each(
  conditionHelp.find(({ title }) => title === "Examples")!.blocks.flatMap((block) => block.split("\n")),
)("condition: %s", (text) => {
  expect(RuleEngine.runWithErrors(text, { userId: me })).toMatchObject({ wasError: false });
});
