import type { Locator, Page } from "@playwright/test";
import { joinOrg, newPerson } from "../sandbox/seed/newPerson";
import { openConsole, openRecord, startAdmin, startBeside } from "./console";
import { button, cardOfToday, followMenu, openPeople } from "./people";
import { expect, memberOrg, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

const running = "Lighter in twelve weeks, this group";
const column = (page: Page, name: string) =>
  page.locator(".board-column").filter({ has: page.getByRole("heading", { name }) });
const cardIn = (page: Page, name: string, person: string) =>
  column(page, name).getByRole("group", { name: person, exact: true });

/** Everything is as it will be the moment the button is let go: nothing here waits. */
async function drag(page: Page, card: Locator, target: Locator): Promise<void> {
  await card.scrollIntoViewIfNeeded();
  const from = (await card.boundingBox())!;
  const to = (await target.boundingBox())!;
  await page.mouse.move(from.x + 90, from.y + 12);
  await page.mouse.down();
  await page.mouse.move(from.x + 100, from.y + 20);
  await page.mouse.move(to.x + 90, to.y + 200, { steps: 4 });
  await page.mouse.up();
}

/** Moves a card to a column beside its own by keyboard. Not every platform lists cohorts in the same order. */
async function carry(page: Page, card: Locator, target: string): Promise<void> {
  const [from, to] = [(await card.boundingBox())!, (await column(page, target).boundingBox())!];
  await card.press("Space");
  await expect(async () => {
    await page.keyboard.press(to.x < from.x ? "ArrowLeft" : "ArrowRight");
    await expect(column(page, target)).toHaveClass(/is-over/, { timeout: 500 });
  }).toPass();
  await page.keyboard.press("Space");
}

test("a refused move is taken back alone, with the reason; the keyboard moves people, too", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "program");
  await openRecord(page, running, "Cohorts");
  const [early, late] = ["Early birds", "Night owls"];
  await expect(cardIn(page, early, "Chloé Dubois")).toBeVisible();

  await tell(sandboxPort, { match: "updateParticipant", status: 409, delay: 5000 });
  await drag(page, cardIn(page, early, "Chloé Dubois"), column(page, late));
  await drag(page, cardIn(page, early, "Daniel Novák"), column(page, late));
  expect(await cardIn(page, late, "Chloé Dubois").count()).toBe(1);
  expect(await cardIn(page, late, "Daniel Novák").count()).toBe(1);
  await expect(page.getByText("Chloé Dubois is back in the old place")).toBeVisible();
  await expect(cardIn(page, early, "Chloé Dubois")).toBeVisible();
  await expect(cardIn(page, late, "Daniel Novák")).toHaveCount(1);

  await carry(page, cardIn(page, early, "Chloé Dubois"), late);
  await expect(cardIn(page, late, "Chloé Dubois")).toBeFocused();

  await page.reload();
  await page.getByRole("tab", { name: "Cohorts", exact: true }).click();
  await expect(cardIn(page, late, "Chloé Dubois")).toHaveCount(1);
  await expect(cardIn(page, late, "Daniel Novák")).toHaveCount(1);
});

test("from right to left, too, a board brings the columns out of sight under a dragged card", async ({
  page,
  sandboxPort,
}) => {
  await page.setViewportSize({ width: 1100, height: 768 });
  await startAdmin(page, sandboxPort, "program");
  await openRecord(page, running, "States");
  await page.evaluate(() => {
    document.dir = "rtl";
  });
  const card = (await cardIn(page, "Active", "Daniel Novák").boundingBox())!;
  const row = (await page.locator(".board-row").boundingBox())!;
  await page.mouse.move(card.x + 90, card.y + 12);
  await page.mouse.down();
  await page.mouse.move(row.x + 20, row.y + 200, { steps: 10 });
  await expect(page.locator(".board-row > :last-child")).toHaveClass(/is-over/);
  await page.mouse.up();
});

test("a board of a thousand reads all at once, draws those near by, and shows whoever is put far down", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  const org = memberOrg(sandbox);
  const program = org.records.programs.find(({ name }) => name === running)!;
  const owls = org.cohorts.find(({ programId, name }) => programId === program.id && name === "Night owls")!;
  for (let number = 0; number < 1000; number++) {
    const person = newPerson({ email: `owl${number}@demo.test`, first: "Ada", last: `Owl ${number}` });
    sandbox.platform.people.set(person.id, person);
    joinOrg(org, person);
    if (number % 2) org.members.get(person.id)!.status = "retired";
    org.enrolments.push({
      ...org.enrolments[0]!,
      programId: program.id,
      userId: person.id,
      role: "member",
      cohortId: owls.id,
    });
  }
  const readAlone: string[] = [];
  page.on("request", (request) => {
    if (request.postData()?.match(/"id:\S+ status=any/)) readAlone.push(request.postData()!);
  });
  await startAdmin(page, sandboxPort, "program");
  await openRecord(page, running, "Cohorts");
  await expect(cardIn(page, "Night owls", "Ada Owl 0")).toBeVisible();
  await carry(page, cardIn(page, "Early birds", "Chloé Dubois"), "Night owls");
  await expect(cardIn(page, "Night owls", "Chloé Dubois")).toBeFocused();
  await expect(cardIn(page, "Night owls", "Chloé Dubois")).toBeInViewport();
  expect(await page.locator(".participant-card").count()).toBeLessThan(200);
  expect(readAlone).toEqual([]);

  // As the browser's search leads there.
  await column(page, "Night owls").getByText("Ada Owl 600", { exact: true }).scrollIntoViewIfNeeded();
  await expect(cardIn(page, "Night owls", "Ada Owl 600")).toBeInViewport();
});

test("a participant is dropped, taken back, and dropped again; a colleague's change is asked about", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "program");
  await openRecord(page, running, "States");
  const dialog = page.getByRole("dialog", { name: `${running} : dropped` });
  const save = dialog.getByRole("button", { name: "Save" });
  const card = cardIn(page, "Dropped", "Chloé Dubois");
  const drop = async () => {
    await carry(page, cardIn(page, "Active", "Chloé Dubois"), "Dropped");
    await dialog.getByRole("combobox", { name: "State detail" }).click();
    await page.getByRole("option", { name: "Quit" }).click();
    await expect(save).toBeDisabled();
    await dialog.getByRole("textbox", { name: "Comments" }).fill("Moved to Lyon");
  };
  await drop();
  await tell(sandboxPort, { match: "updateParticipantState", status: 500 });
  await save.click();
  await expect(dialog.getByText("There was a problem saving")).toBeVisible();
  await save.press("Enter");
  await expect(card).toContainText("quit Moved to Lyon");
  await expect(card).toBeFocused();

  await card.getByRole("button", { name: "Remove" }).click();
  await card.getByRole("button", { name: "Yes, remove" }).click();
  await expect(cardIn(page, "Active", "Chloé Dubois")).toBeVisible();
  await drop();
  await tell(sandboxPort, { match: "updateParticipantState", lose: true });
  await save.click();
  await expect(card).toContainText("quit Moved to Lyon");

  const entry = memberOrg(sandbox).enrolments.find(({ comments }) => comments === "Moved to Lyon")!;
  await card.getByRole("button", { name: "Remove" }).click();
  // The board reads everything again seconds after a change, and would show it.
  Object.assign(entry, { state: "refunded", stateDetail: null, comments: "Was ill" });
  await card.getByRole("button", { name: "Yes, remove" }).click();
  const question = page.getByRole("dialog", { name: "Somebody else has changed this, too" });
  await question.getByRole("radio", { name: "Refunded · Was ill" }).check();
  await question.getByRole("button", { name: "Save" }).click();
  await expect(cardIn(page, "Refunded", "Chloé Dubois")).toContainText("Was ill");
  expect(entry.state).toBe("refunded");
});

test("a program is made from a template, its people are split, and whoever uses a ticket is followed", async ({
  page,
  browser,
  sandbox,
  sandboxPort,
}) => {
  test.slow();
  page.setDefaultTimeout(20_000);
  const [program, kind] = ["Calm into spring", "Four calm weeks"];
  const people = [
    "Amélie Laurent",
    "Layla Al-Masri",
    "Oliver Bennett",
    "Yuki Tanaka",
    "Mateo García",
    "Ingrid Solberg",
    "Kwame Mensah",
    "Sofia Rossi",
    "Priya Raman",
    "Liam O'Connor",
    "Chloé Dubois",
    "Daniel Novák",
  ];
  const find = async (name: string) => {
    const search = page.locator(".add-person");
    await search.getByRole("textbox").fill(name);
    await search.getByRole("button", { name, exact: true }).click();
  };
  const chooseKind = async () => {
    await page.getByRole("combobox", { name: "Program kind" }).click();
    await page.getByRole("option", { name: kind }).click();
  };

  await startAdmin(page, sandboxPort, "program");
  await page.locator(".create-button").click();
  await page.getByRole("textbox", { name: "Name" }).fill(program);
  await chooseKind();
  await page.getByRole("button", { name: /^Choose a date/ }).click();
  await expect(page.getByRole("gridcell", { selected: false }).first()).toBeVisible();
  for (const key of ["ArrowRight", "ArrowRight", "Enter"]) await page.keyboard.press(key);
  await button(page, "Save").click();
  await expect(page.getByRole("heading", { level: 2, name: program })).toBeVisible();

  await page.getByRole("tab", { name: "User list" }).click();
  for (const name of people) {
    await find(name);
    await button(page, "Add").click();
    await expect(button(page, "Add")).toBeHidden();
  }
  await page.getByRole("tab", { name: "List", exact: true }).click();
  const cohorts = ["Mornings", "Evenings"] as const;
  for (const cohort of cohorts) {
    await page.getByRole("textbox", { name: "Name" }).fill(cohort);
    await button(page, "Add").click();
    await expect(page.getByText(cohort, { exact: true })).toBeVisible();
  }
  await page.getByRole("tab", { name: "Cohorts" }).click();
  for (const [index, name] of people.entries()) {
    await drag(page, cardIn(page, "No cohort", name), column(page, cohorts[index % 2]!));
  }
  for (const cohort of cohorts) {
    await expect(page.getByRole("heading", { name: `${cohort} (6)` })).toBeVisible();
  }

  await openConsole(page, "programTicket");
  const ticketOf = (name: string) => page.locator(".ticket-row").filter({ hasText: name });
  await tell(sandboxPort, { match: "cancelProgramTicket", lose: true });
  await ticketOf("Noah Fields").getByRole("button", { name: "Cancel" }).click();
  await button(page, "Yes, cancel").click();
  await expect(ticketOf("Noah Fields")).toHaveCount(0);
  // Its holder is faster.
  const used = memberOrg(sandbox).tickets.find(({ state }) => state === "ready")!;
  used.state = "consumed";
  await ticketOf(sandbox.platform.people.get(used.userId)!.name)
    .getByRole("button", { name: "Cancel" })
    .click();
  await button(page, "Yes, cancel").click();
  await expect(page.getByText("The ticket is consumed")).toBeVisible();
  await find("Emeka Okafor");
  await chooseKind();
  await tell(sandboxPort, { match: "addProgramTicket", lose: true });
  await button(page, "Add").click();
  await expect(ticketOf("Emeka Okafor")).toHaveCount(1);

  const member = await startBeside(browser, sandboxPort, "emeka.okafor@example.org");
  member.setDefaultTimeout(20_000);
  await openPeople(member);
  await member.getByRole("textbox", { name: "Search" }).fill("Emeka");
  await member.getByText("Emeka Okafor").click();
  await member.getByRole("tab", { name: "Programs" }).click();
  await member.getByRole("button", { name: "Enrolled" }).click();
  await member.locator(".start-date-buttons").getByRole("button").first().click();
  await member.getByRole("button", { name: /^Confirm/ }).click();
  await expect(member.getByText("Pending start dates")).toHaveCount(0);
  await member.keyboard.press("Escape");

  const trainer = await startBeside(browser, sandboxPort, "trainer@demo.test");
  trainer.setDefaultTimeout(20_000);
  await followMenu(trainer, "My groups");
  const entriesOf = async (name: string) => {
    await trainer.getByRole("navigation", { name: "Programs" }).getByRole("button", { name: kind }).click();
    await button(trainer, program).click();
    return Number((await trainer.getByRole("row", { name }).innerText()).match(/\d+$/)?.[0]);
  };
  const before = await entriesOf("Emeka Okafor");
  await trainer.getByRole("navigation", { name: "Programs" }).getByRole("button", { name: "Back" }).click();
  await expect(trainer.getByRole("row", { name: program })).toBeVisible();

  await followMenu(member, "My days");
  await cardOfToday(member).click();
  await member.getByRole("dialog").getByRole("button", { name: "How are you today?" }).click();
  await member.getByRole("dialog", { name: "Write" }).getByRole("button", { name: "Submit" }).click();
  await expect(member.getByRole("dialog", { name: "Write" })).toBeHidden();
  await trainer.reload();
  expect(await entriesOf("Emeka Okafor")).toBe(before + 1);
});
