import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { Visit } from "../../core/server/Visit";
import { ticketsOfRun } from "./ticketsOfRun";

test("the tickets of a run that is deleted can be used again, but for those that another run uses by then", async () => {
  const ticket = (id: string, programId: string) => ({
    ...{ id, programId, userId: "u", programKindId: "k", state: "consumed" },
    ...{ duration: 7, createdAt: "", updatedAt: "", baseName: "", name: "", externalId: "" },
    ...{ startDate: "", consumedAt: "", lastLogin: "" },
  });
  const platform = fakePlatform({
    programTicketSearch: {
      programTicketSearch: [ticket("t1", "run"), ticket("t2", "another"), ticket("t3", "run")],
    },
    freeProgramTicket: { freeProgramTicket: { result: true, error: null, id: "t1" } },
  });
  const giveBack = await ticketsOfRun("run", Visit.now());
  expect(platform.named("freeProgramTicket")).toEqual([]);
  platform.answers.programTicketSearch = {
    programTicketSearch: [ticket("t1", "run"), ticket("t2", "another"), ticket("t3", "another")],
  };
  await giveBack();
  expect(platform.named("freeProgramTicket").map(({ variables }) => variables?.id)).toEqual(["t1"]);
});
