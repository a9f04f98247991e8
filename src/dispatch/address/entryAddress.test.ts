import { expect, test } from "vitest";
import { type AddressFacts, entryAddress } from "./entryAddress";

const lanes = [
  { id: "l1", handle: "news" },
  { id: "l2", handle: "box" },
];
const diary = { security: { setting: "private" } } as const;
const laneId = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a61";
const toBox = { swimlaneSelection: "selected", swimlaneApply: "box" } as const;
const asks = { requireResponse: "enabled", requireResponseApply: "confirm" } as const;
const stored = { isStored: true, settledFor: "t", people: ["ann"], level: null, lane: null, response: null };

type Case = [name: string, facts: Partial<AddressFacts>, address: object];
const waiting = { state: "waiting" };

test.each<Case>([
  ["a plain post is the org's", {}, { people: ["me"], level: "org", response: null }],
  ["a tracker on its way", { trackerId: "t" }, waiting],
  ["a tracker that is gone", { trackerId: "t", options: "gone" }, { state: "refused", reason: "tracker" }],
  [
    "a copy whose tracker is gone",
    { trackerId: "t", options: "gone", base: { settledFor: "t", level: "private" } },
    { state: "refused" },
  ],
  [
    "a stored entry whose tracker is gone",
    { trackerId: "t", options: "gone", base: stored },
    { state: "ready" },
  ],
  ["the tracker's level", { trackerId: "t", options: diary }, { level: "private" }],
  ["the last choice", { trackerId: "t", options: diary, remembered: "org" }, { level: "org" }],
  [
    "somebody else's entry after a choice for one's own",
    { trackerId: "t", options: diary, remembered: "org", base: { people: ["ann"] } },
    { people: ["ann"], level: "private" },
  ],
  [
    "somebody else's entry after a stricter choice",
    {
      trackerId: "t",
      options: { security: { setting: "org" } },
      remembered: "private",
      base: { people: ["ann"] },
    },
    { people: ["ann"], level: "private" },
  ],
  [
    "a last choice that is no longer offered",
    { trackerId: "t", options: { security: { setting: "private", min: "private" } }, remembered: "org" },
    { level: "private" },
  ],
  [
    "a level chosen before an admin narrowed the choice",
    {
      trackerId: "t",
      options: { security: { setting: "private", min: "private" } },
      choices: { levels: { t: "org" } },
    },
    { level: "private" },
  ],
  [
    "an opener's level that is more open than the tracker allows",
    { trackerId: "t", options: { security: { setting: "private", min: "private" } }, base: { level: "org" } },
    { level: "private" },
  ],
  [
    "an opener's level that is stricter than what may be chosen",
    { trackerId: "t", options: { security: { setting: "org", max: "org" } }, base: { level: "admin" } },
    { level: "admin" },
  ],
  [
    "a copy of one of the org's, whose tracker has become private",
    { trackerId: "t", options: diary, base: { settledFor: "t", level: null } },
    { level: "private" },
  ],
  [
    "a copy before its tracker is there",
    { trackerId: "t", base: { settledFor: "t", level: "private" } },
    waiting,
  ],
  [
    "a level chosen under another tracker",
    { trackerId: "t", options: diary, choices: { levels: { other: "public" } } },
    { level: "private" },
  ],
  ["a lane where one may only post", { trackerId: "t", options: toBox }, { lane: "l2", level: null }],
  [
    "a lane where one may not post",
    { trackerId: "t", options: toBox, lanes: [] },
    { state: "refused", reason: "lane", name: "box" },
  ],
  ["an opener's unknown lane", { base: { lane: "gone" } }, { state: "refused", reason: "lane" }],
  ["the same by its id", { base: { lane: laneId } }, { lane: laneId }],
  [
    "the same where one may only read",
    { base: { lane: laneId }, readable: [{ id: laneId }] },
    { state: "refused", reason: "lane" },
  ],
  [
    "the tracker's lane before the author's earlier people",
    { trackerId: "t", options: toBox, choices: { people: ["u1"], lane: { id: null, under: null } } },
    { lane: "l2" },
  ],
  [
    "the author's later people before the tracker's lane",
    { trackerId: "t", options: toBox, choices: { people: ["u1"], lane: { id: null, under: "t" } } },
    { lane: undefined, people: ["u1"] },
  ],
  [
    "lane on and off",
    { base: { people: ["ann"] }, choices: { lane: { id: null, under: null } } },
    { lane: undefined, people: ["ann"] },
  ],
  [
    "a lane chosen before, under a tracker that lists another one",
    {
      trackerId: "t",
      options: { swimlaneSelection: "linked", swimlanes: ["box"] },
      choices: { lane: { id: "l1", under: null } },
    },
    { lane: "l1", level: null },
  ],
  [
    "a lane chosen before, under a tracker that offers none",
    {
      trackerId: "t",
      options: { ...diary, swimlaneSelection: "locked" },
      choices: { lane: { id: "l1", under: null } },
    },
    { lane: undefined, level: "private" },
  ],
  [
    "an opener that wants none, though the tracker names one",
    { trackerId: "t", options: toBox, base: { lane: null } },
    { lane: undefined, level: "org" },
  ],
  [
    "several people, under a tracker that shows one",
    { trackerId: "t", options: { userDirectory: "dropdown" }, choices: { people: ["u1", "u2"] } },
    { people: ["u1"] },
  ],
  [
    "a private entry that moves into a lane",
    {
      trackerId: "t",
      options: diary,
      base: { ...stored, level: "private" },
      choices: { lane: { id: "l1", under: "t" } },
    },
    { lane: "l1", level: "private" },
  ],
  [
    "a tracker for responses, picked by hand",
    { trackerId: "t", options: { requireResponseTracker: "r" }, choices: { response: "response" } },
    { response: "response", responseTracker: "r" },
  ],
  ["the tracker's response", { trackerId: "t", options: asks }, { response: "confirm" }],
  ["no longer with the next tracker", { trackerId: "u", options: {} }, { response: null }],
  [
    "a response taken away",
    { trackerId: "t", options: asks, choices: { response: null } },
    { response: null },
  ],
  [
    "a stored entry needs no tracker to stay as it is",
    { trackerId: "t", base: { ...stored, level: "admin" } },
    { people: ["ann"], level: "admin" },
  ],
  ["one of the org's stays the org's", { trackerId: "t", options: diary, base: stored }, { level: null }],
  ["another tracker for it", { trackerId: "u", options: diary, base: stored }, { level: "private" }],
  ["no tracker any more", { base: { ...stored, level: "private" } }, { level: "private" }],
  [
    "a stored entry in a lane where one may not post",
    { trackerId: "t", lanes: [], base: { ...stored, lane: "l1" } },
    { lane: "l1", level: null },
  ],
  [
    "out of its lane",
    {
      trackerId: "t",
      options: diary,
      base: { ...stored, lane: "l1" },
      choices: { lane: { id: null, under: "t" } },
    },
    { lane: undefined, people: ["ann"], level: "private" },
  ],
  [
    "out of its lane, before the tracker is there",
    { trackerId: "t", base: { ...stored, lane: "l1" }, choices: { lane: { id: null, under: "t" } } },
    waiting,
  ],
  [
    "the last person taken away",
    { base: stored, choices: { people: [] }, trackerId: "t" },
    { people: ["ann"] },
  ],
])("%s", (_name, facts, address) => {
  expect(entryAddress({ base: {}, me: "me", lanes, ...facts })).toMatchObject(address);
});
