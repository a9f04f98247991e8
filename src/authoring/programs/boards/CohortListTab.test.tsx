/*
 * Draws the tab with mocked services that answer from two lists, members and cohorts. A test
 * changes these lists, then draws the tab anew or sends changesListed, and waits until the board
 * has caught up. Participants and the details of people come from different calls, so somebody can
 * be on the board without a country.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import { ParticipantService, type ProgramParticipant } from "../../../core/entities/ParticipantService";
import { AppContext } from "../../../core/server/AppContext";
import { changesListed } from "../../../core/server/adminChanges";
import { GraphClient } from "../../../core/server/GraphClient";
import { SessionOwner } from "../../../core/server/SessionOwner";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import CohortListTab from "./CohortListTab";

/**
 * The blocks of CardList create one when they mount. This one never calls back, so each block
 * stays as it began: the first 20 people of a column have cards, which is enough here.
 */
class Observer {
  observe() {}
  disconnect() {}
}
vi.stubGlobal("IntersectionObserver", Observer);

const person = (id: string) => ({ id, name: id, gender: "female", locationCountry: "Norway", title: "Dr" });
const entry = (userId: string) =>
  ({
    programId: "run",
    userId,
    role: "member",
    cohortId: "a",
    state: "active",
    displayName: userId,
  }) as ProgramParticipant;

/**
 * The mocks read both lists on each call, so a new value counts from the next request on.
 */
let members: string[];
let cohorts: string[];
const cohort = (id: string) => ({ id, name: id.toUpperCase() });
/** The platform doesn't know them any more. */
const gone = "Cid";

beforeEach(() => {
  members = ["Ann"];
  cohorts = ["a"];
  SessionOwner.Instance.forget();
  SessionOwner.Instance.enter("admin@example.com", "token", "t1");
  AppContext.profile = { id: "admin" };
  AppContext.orgId = "o1";
  vi.spyOn(ParticipantService.prototype, "listByProgram").mockImplementation(async () => members.map(entry));
  vi.spyOn(GraphClient.prototype, "watchAdminQuery").mockImplementation(
    () => ({ refetch: async () => ({ data: { programCohorts: cohorts.map(cohort) } }) }) as never,
  );
  vi.spyOn(GraphClient.prototype, "adminQuery").mockImplementation(async (request) => {
    const { query } = request.variables as { query: string };
    // Cid takes part in the program but is missing among the users, so no details come back for
    // that id.
    const known = members.filter((id) => id !== gone);
    // A query for ids gets the person whose id it begins with, and any other query gets everybody
    // known. The space after the id keeps a short one from matching the beginning of a longer one.
    const found = query.startsWith("id:") ? known.filter((id) => query.startsWith(`id:${id} `)) : known;
    return { data: { users: { entries: found.map(person), pageInfo: { hasNextPage: false } } } } as never;
  });
});

test("whoever was added a moment ago has the same line on the board as the others, and all have their names", async () => {
  const tab = { view: { id: "run" } } as AdminTabProps;
  const first = renderWithTexts(<CohortListTab {...tab} />);
  expect(await screen.findAllByText(/Norway/)).toHaveLength(1);
  first.unmount();

  // Two people join between the drawings, one with details and one without.
  members = ["Ann", "Bea", gone];
  renderWithTexts(<CohortListTab {...tab} />);
  await screen.findByText("A (3)");
  screen.getByText("Bea");
  // Ann and Bea have a country. Cid is counted in the title and shown by the name from the
  // participant's own entry.
  await waitFor(() => expect(screen.getAllByText(/Norway/)).toHaveLength(2));
  screen.getByText(gone);
});

test("whoever and whichever cohort was added a moment ago comes to the board as soon as lists have them", async () => {
  renderWithTexts(<CohortListTab {...({ view: { id: "run" } } as AdminTabProps)} />);
  await screen.findByText("A (1)");
  members = ["Ann", "Bea"];
  cohorts = ["a", "b"];
  // The tab stays mounted here, so this message is what makes it ask for both lists again. The new
  // cohort is empty, because every entry belongs to cohort a.
  act(() => changesListed.send(["programParticipants", "programCohorts"]));
  await screen.findByText("A (2)");
  await screen.findByText("B (0)");
});
