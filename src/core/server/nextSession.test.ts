import { expect, test } from "vitest";
import { nextSession, type Session, type SessionStep } from "./nextSession";

const steps: SessionStep[] = [
  { entered: "Ann@x.test" },
  { entered: "bob@x.test" },
  "confirmed",
  "refused",
  { opened: "o2" },
  "left",
];
const session = (at: Session["at"]): Session => ({
  at,
  person: at === "nobody" ? "" : "ann@x.test",
  org: at === "loaded" ? "o1" : "",
});
const inWords = ({ at, person, org }: Session) =>
  `${at} ${person.split("@")[0]?.toLowerCase()} ${org}`.trim();

test.each<[Session["at"], ...string[]]>([
  // Ann enters, Bob enters, confirmed, refused, an org was opened, left
  ["nobody", "checking ann", "checking bob", "nobody", "nobody", "nobody", "nobody"],
  ["ended", "checking ann", "checking bob", "ended ann", "ended ann", "ended ann", "nobody"],
  ["checking", "checking ann", "checking bob", "loading ann", "ended ann", "checking ann", "nobody"],
  ["loading", "loading ann", "checking bob", "loading ann", "ended ann", "loaded ann o2", "nobody"],
  ["loaded", "loaded ann o1", "checking bob", "loaded ann o1", "ended ann", "loaded ann o2", "nobody"],
])("what follows on %s", (at, ...next) => {
  expect(steps.map((step) => inWords(nextSession(session(at), step)))).toEqual(next);
});
