import { expect, test } from "vitest";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import { ParticipantBoard } from "./ParticipantBoard";
import { intoCohort, intoState, outOfCohort, peopleIn } from "./participantChanges";

const person = (userId: string, role = "member", cohortId: string | null = null) =>
  ({ userId, role, cohortId, displayName: userId }) as ProgramParticipant;
const anna = person("anna");
const ben = person("ben");
const coach = person("coach", "trainer", "a");

async function open(...people: ProgramParticipant[]) {
  const server = { people };
  const board = new ParticipantBoard("p", { listByProgram: async () => server.people });
  await board.load();
  return { board, server };
}
const places = ({ state }: ParticipantBoard) => state.map(({ userId, cohortId }) => `${userId} ${cohortId}`);
function later() {
  let resolve = () => {};
  let reject = (_reason: Error) => {};
  const promise = new Promise<void>((yes, no) => {
    resolve = yes;
    reject = no;
  });
  return { promise, resolve, reject };
}

test("a refused move is taken back alone, also one of the same person", async () => {
  const { board } = await open(anna, ben);
  const answer = later();
  const first = board.move("anna", intoCohort(anna, "a"), () => answer.promise);
  const second = board.move("anna", intoCohort({ ...anna, cohortId: "a" }, "b"), async () => {});
  const third = board.move("ben", intoCohort(ben, "a"), async () => {});
  expect(places(board)).toEqual(["anna b", "ben a"]);
  answer.reject(new Error("No place left"));
  await expect(first).rejects.toThrow("No place left");
  await Promise.all([second, third]);
  expect(places(board)).toEqual(["anna b", "ben a"]);
});

test("a move that was stored stays, though its answer got lost", async () => {
  const { board, server } = await open(anna);
  await board.move("anna", intoCohort(anna, "a"), async () => {
    server.people = [{ ...anna, cohortId: "a" }];
    throw new TypeError("Failed to fetch");
  });
  expect(places(board)).toEqual(["anna a"]);
});

test("what is asked for one person is sent in order", async () => {
  const { board } = await open(anna);
  const answer = later();
  const sent: string[] = [];
  const first = board.move("anna", intoCohort(anna, "a"), () => {
    sent.push("a");
    return answer.promise;
  });
  const second = board.move("anna", intoCohort(anna, "b"), async () => sent.push("b"));
  await Promise.resolve();
  expect(sent).toEqual(["a"]);
  answer.resolve();
  await Promise.all([first, second]);
  expect(sent).toEqual(["a", "b"]);
});

test("a list that was asked for before a move was stored doesn't undo it; a later one is the truth", async () => {
  const { board, server } = await open(anna);
  const answer = later();
  const move = board.move("anna", intoCohort(anna, "a"), () => answer.promise);
  await board.load();
  expect(places(board)).toEqual(["anna a"]);
  answer.resolve();
  await move;
  server.people = [{ ...anna, cohortId: "c" }];
  await board.load();
  expect(places(board)).toEqual(["anna c"]);
});

test("staff stand in several cohorts, and each column has everybody once", async () => {
  const { board } = await open(coach, anna);
  await board.move("coach", intoCohort(coach, "b"), async () => {});
  expect(places(board)).toEqual(["coach a", "anna null", "coach b"]);
  await board.move("coach", outOfCohort(coach), async () => {});
  await board.move("coach", intoState({ ...coach, cohortId: "b" }, "refunded"), async () => {});
  expect(board.state.map(({ state }) => state)).toEqual([undefined, undefined, "refunded"]);
  expect(peopleIn(board.state, () => true).map(({ userId }) => userId)).toEqual(["anna", "coach"]);
});
