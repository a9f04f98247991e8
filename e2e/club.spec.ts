import type { Page } from "@playwright/test";
import {
  add,
  addWidget,
  build,
  choose,
  create,
  editCell,
  field,
  giveTo,
  openPage,
  row,
  save,
  startBeside,
  startToday,
} from "./console";
import { button, cardOfToday, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 }, actionTimeout: 20_000 });

const [club, rowers, staff] = ["Riverside Rowing", "Rowers", "Staff"];
const rower = { first: "Robin", last: "Oar", email: "robin@riverside.example", group: rowers };
const physio = { first: "Phil", last: "Keel", email: "phil@riverside.example", group: staff };
const nameOf = ({ first, last }: typeof rower) => `${first} ${last}`;

const addRow = (admin: Page, section: string) =>
  admin
    .getByRole("region", { name: section, exact: true })
    .getByRole("button", { name: "+ Add row" })
    .click();

async function foundClub(admin: Page): Promise<void> {
  await followMenu(admin, "Administration");
  await openPage(admin, "Child orgs");
  await button(admin, "Create new").click();
  await field(admin, "Name").fill(club);
  await button(admin, "Create").click();
  await admin.getByRole("link", { name: `Open ${club}` }).click();
  await expect(admin.getByRole("banner").getByText(club)).toBeVisible();
  // The org's first screen closes what was opened on the way to it.
  await expect(admin).not.toHaveURL(/\/start$/);
  await followMenu(admin, "Administration");
}

async function takeIn(admin: Page, { first, last, email, group }: typeof rower): Promise<void> {
  await create(admin, "Groups", group);
  await openPage(admin, "Add users");
  await field(admin, "User email (this will be their primary id)").fill(email);
  await field(admin, "First name").fill(first);
  await field(admin, "Last name").fill(last);
  await choose(admin, "Select group for the user", group);
  await field(admin, "Optional mobile number with country code").fill("+49 151 23456789");
  await button(admin, "Create user").click();
  await expect(admin.getByText(`User ${email} added successfully`)).toBeVisible();
}

/** What people write down after a training, and what the physiotherapist is booked for. */
async function buildTrackers(admin: Page): Promise<void> {
  await openPage(admin, "Trackers");
  await build(admin, "Training");
  await button(admin, "+ Add property").click();
  await field(admin, "Title").fill("Minutes");
  await choose(admin, "Capture as", "Number");
  await save(admin);
  await giveTo(admin, rowers, staff);
  await create(admin, "Trackers", "Treatment", rowers, staff);
}

async function buildProgram(admin: Page): Promise<void> {
  await openPage(admin, "Content");
  await build(admin, "First day", () => choose(admin, "Schema builder", "Tasks of a program"));
  await addRow(admin, "Tasks");
  await field(admin, "Title").fill("Carry the boat");
  await field(admin, "Handle").fill("carry");
  await choose(admin, "Entry type", "Lesson");
  await save(admin);
  await giveTo(admin, rowers);

  await openPage(admin, "Designer");
  await build(admin, "On the water", () => field(admin, "Duration").fill("7"));
  await addRow(admin, "Days");
  await choose(admin, "Content id", "First day");
  await addRow(admin, "Tracking variants");
  await choose(admin, "Variant handle", "carry – Carry the boat");
  await choose(admin, "Entry tracker", "Training");
  await button(admin, "Day 1").click();
  await button(admin, "+ Add new single task").click();
  await choose(admin, "Variant", "carry");
  await field(admin.getByRole("group", { name: "Single tasks" }), "Title").fill("Carry the boat");
  await addRow(admin, "Stats");
  await field(admin, "Title").fill("Trainings");
  await choose(admin, "Trackers", "Training");
  await admin.keyboard.press("Escape");
  await save(admin);
  await giveTo(admin, rowers);
}

async function startProgram(admin: Page): Promise<void> {
  await openPage(admin, "Programs");
  await add(admin, "This winter", async () => {
    await choose(admin, "Program kind", "On the water");
    await startToday(admin);
  });
  await admin.getByRole("tab", { name: "User list" }).click();
  await admin.getByRole("tabpanel").getByRole("textbox", { name: "Search" }).first().fill(rower.first);
  await button(admin, nameOf(rower)).click();
  await button(admin, "Add").click();
  await expect(admin.getByText("Count 1")).toBeVisible();
}

/** The physiotherapist has time today, and on this day of each week. */
async function openPractice(admin: Page): Promise<void> {
  await create(admin, "Resources", "Physiotherapy");
  await admin.getByRole("tab", { name: "Availability" }).click();
  await button(admin, "Add").click();
  await button(admin, "Edit").click();
  await field(admin, "Name").fill("Treatments");
  await admin.getByRole("tabpanel").getByRole("button", { name: "Save" }).click();
  await expect(admin.getByRole("article").getByText("Treatments")).toBeVisible();
}

/** A chart of the minutes, and a way to the physiotherapist. */
async function buildPage(admin: Page): Promise<void> {
  await openPage(admin, "Layout");
  await add(admin, "My training");
  await admin.getByRole("tab", { name: "Canvas" }).click();
  await button(admin, "Data source").click();
  await button(admin, "row").click();
  await addWidget(admin, "Chart", row(admin, 1));
  await editCell(admin, "Chart", async (cell) => {
    await cell.getByRole("button", { name: "+ Add row" }).click();
    await cell.getByRole("combobox", { name: "Source" }).selectOption({ index: 1 });
    // Chosen from the browser's own list, which takes no clicks here.
    await cell.getByRole("combobox", { name: "Pick" }).fill("values.minutes");
    await cell.getByRole("row").getByRole("button", { name: "Save" }).click();
    await choose(cell, "Time series", "Days");
  });
  await button(admin, "row").click();
  await addWidget(admin, "Booking", row(admin, 2));
  await editCell(admin, "Scheduleresource", async (cell) => {
    await choose(cell, "Tracker of the appointment", "Treatment");
    await cell.getByRole("button", { name: "Add", exact: true }).click();
    await field(cell, "Search by Name").fill(physio.first);
    await cell.getByRole("checkbox", { name: nameOf(physio) }).check();
  });
  await save(admin);
  await giveTo(admin, rowers);
}

async function buildMenu(admin: Page): Promise<void> {
  await openPage(admin, "Navigation");
  await build(admin, "Club menu");
  const addEntry = async (title: string, target: string) => {
    await addRow(admin, "Primary");
    await field(admin, "Title").fill(title);
    await choose(admin, "Target", target);
  };
  await addEntry("My days", "Program days");
  await addEntry("My programs", "Programs");
  await addEntry("Calendar", "Calendar");
  await addEntry("My training", "Page");
  await choose(admin, "Page id", "My training");
  await save(admin);
  await giveTo(admin, rowers, staff);
}

/** What the round button of the phone offers. */
async function buildShortcut(admin: Page): Promise<void> {
  await openPage(admin, "Navigation");
  await build(admin, "Club shortcuts", () => choose(admin, "Type", "shortcut"));
  await button(admin, "+ Add row").click();
  await field(admin, "Title").fill("I rowed");
  await choose(admin, "Tracker id or handle", "Training");
  await save(admin);
  await giveTo(admin, rowers);
}

async function train(member: Page): Promise<void> {
  await member.getByRole("tab", { name: "My days" }).click();
  await cardOfToday(member).click();
  const day = member.getByRole("dialog").filter({ hasText: "Day 1" });
  await day.getByRole("button", { name: "Carry the boat" }).click();
  await button(member, "START").click();
  await button(member, "I read it").click();
  await field(member, "Minutes").fill("60");
  await button(member, "Submit").click();
  await expect(day.getByRole("img", { name: "Done" })).toBeVisible();
  await day.getByRole("button", { name: "Close" }).click();
}

async function rowAlone(member: Page): Promise<void> {
  await button(member, "New").click();
  await member.getByRole("menuitem", { name: "I rowed" }).click();
  await field(member, "Minutes").fill("30");
  await button(member, "Submit").click();
  await expect(member.getByRole("dialog")).toBeHidden();
}

/** Books the first time that is offered a week from today. */
async function bookTreatment(member: Page): Promise<void> {
  const weekday = new Date().toLocaleDateString("en-US", { weekday: "long" });
  await member
    .getByRole("button", { name: new RegExp(`^${weekday}`) })
    .nth(1)
    .click();
  await member
    .getByRole("button", { name: /^\d+:\d\d[ap]m$/ })
    .first()
    .click();
  await member.getByRole("button", { name: /^Confirm/ }).click();
  await expect(member.getByText("Date confirmed")).toBeVisible();
}

test("an admin sets up a club by clicks, and its people train, book and see their figures", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  test.slow();
  await admin.goto("/");
  await signIn(admin, sandboxPort, "admin@demo.test");
  await foundClub(admin);
  await takeIn(admin, rower);
  await takeIn(admin, physio);
  await buildTrackers(admin);
  await buildProgram(admin);
  await startProgram(admin);
  await openPractice(admin);
  await buildPage(admin);
  await buildMenu(admin);
  await buildShortcut(admin);

  const member = await startBeside(browser, sandboxPort, rower.email, "/phone/");
  await train(member);
  await rowAlone(member);
  await member.getByRole("tab", { name: "My programs" }).click();
  await member.getByRole("button", { name: /^On the water/ }).click();
  await expect(member.getByRole("row", { name: "Trainings 2" })).toBeVisible();
  await member.getByRole("tab", { name: "My training" }).click();
  await expect(member.getByRole("img", { name: /: 90$/ })).toBeVisible();
  await bookTreatment(member);

  const therapist = await startBeside(browser, sandboxPort, physio.email);
  await therapist.getByRole("tab", { name: "Calendar" }).click();
  await expect(therapist.getByRole("table").getByText(nameOf(rower))).toBeVisible();
});
