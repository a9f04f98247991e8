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
import { billing, button, cardOfToday, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 }, actionTimeout: 20_000 });

const [club, rowers, staff] = ["Riverside Rowing", "Rowers", "Staff"];
const rower = { first: "Robin", last: "Oar", email: "robin@riverside.example", group: rowers };
const mate = { first: "Mika", last: "Stern", email: "mika@riverside.example", group: rowers };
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
  // The button moves until all colours are there.
  await expect(admin.getByRole("dialog").getByRole("group", { name: /color$/ })).toHaveCount(4);
  await button(admin, "Create").click();
  await admin.getByRole("link", { name: `Open ${club}` }).click();
  await expect(admin.getByRole("banner").getByText(club)).toBeVisible();
  // The org's first screen closes what was opened on the way to it.
  await expect(admin).not.toHaveURL(/\/start$/);
  await followMenu(admin, "Administration");
}

async function takeIn(admin: Page, { first, last, email, group }: typeof rower): Promise<void> {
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
  const forCoaches = () => choose(admin, "Who reads the entries at first?", "The person and their coaches");
  await openPage(admin, "Trackers");
  await build(admin, "Training", forCoaches);
  await button(admin, "+ Add property").click();
  await field(admin, "Title").fill("Minutes");
  await choose(admin, "Capture as", "Number");
  await save(admin);
  await giveTo(admin, rowers, staff);
  await add(admin, "Treatment", forCoaches);
  await giveTo(admin, rowers, staff);
  await add(admin, "Pain diary", forCoaches);
  await giveTo(admin, rowers);
}

async function buildProgram(admin: Page): Promise<void> {
  await openPage(admin, "Content");
  await build(admin, "First day", () => choose(admin, "Schema builder", "Tasks of a program"));
  await addRow(admin, "Tasks");
  await field(admin, "Title").fill("Carry the boat");
  await choose(admin, "Entry type", "Lesson");
  await save(admin);
  await giveTo(admin, rowers);

  await openPage(admin, "Designer");
  await build(admin, "On the water", () => field(admin, "Duration").fill("7"));
  await addRow(admin, "Days");
  await choose(admin, "Content id", "First day");
  await addRow(admin, "Data sources");
  await addRow(admin, "Tracking variants");
  await choose(admin, "Variant handle", "carry-the-boat – Carry the boat");
  await choose(admin, "Entry tracker", "Training");
  await choose(admin, "Filter data source", "Training");
  await admin.keyboard.press("Escape");
  await button(admin, "Day 1").click();
  await button(admin, "+ Add new single task").click();
  await choose(admin, "Variant", "carry-the-boat");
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
  for (const [role, person] of [
    ["Members", rower],
    ["Trainers", physio],
  ] as const) {
    await admin.getByRole("tab", { name: role, exact: true }).click();
    await admin.getByRole("tabpanel").getByRole("textbox", { name: "Search" }).first().fill(person.first);
    await button(admin, nameOf(person)).click();
    await button(admin, "Add").click();
    await expect(admin.getByText("Count 1")).toBeVisible();
  }
}

/** The physiotherapist has time today, and on this day of each week. */
async function openPractice(admin: Page): Promise<void> {
  await create(admin, "Resources", "Physiotherapy");
  await admin.getByRole("tab", { name: "Availability" }).click();
  await button(admin, "Add").click();
  await button(admin, "Edit").click();
  await field(admin, "Name").fill("Treatments");
  await button(admin, "End time").press("ArrowDown");
  await admin.getByRole("tabpanel").getByRole("button", { name: "Save" }).click();
  await expect(admin.getByRole("article").getByText("Treatments")).toBeVisible();
}

/** A chart of the minutes, a way to the physiotherapist, and the fee. */
async function buildPage(admin: Page): Promise<void> {
  await openPage(admin, "Layout");
  await add(admin, "My training");
  await admin.getByRole("tab", { name: "Canvas" }).click();
  await button(admin, "Data source").click();
  const sourceId = await admin.getByRole("rowheader", { name: /^ds-/ }).innerText();
  await editCell(admin, sourceId, (source) =>
    field(source, "Query").fill("given user [$context], all trackers, all security from $date to -27 days"),
  );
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
  await button(admin, "row").click();
  await addWidget(admin, "Static text", row(admin, 3));
  await editCell(admin, "Static", async (cell) => {
    await choose(cell, "Tile", "Payment by card");
    await cell.getByRole("button", { name: "+ Add item" }).click();
    await field(cell, "Text of the button").fill("10 sessions");
    await field(cell, "Amount").fill("450");
    await field(cell, "Publishable key of the payment service").fill("pk_club");
    await choose(cell, "Tracker of the payment", "Treatment");
    await field(cell, "Account").fill("treatments");
    await field(cell, "Currency (such as usd)").fill("eur");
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
  await addEntry("My week", "Schedule");
  await addEntry("Everybody", "Calendar");
  await field(admin, "Query").fill("all users, all trackers, all security");
  await addEntry("My calls", "Calendar");
  await field(admin, "Query").fill("all users, all security, given events participant [$context]");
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
  await button(admin, "+ Add row").click();
  await field(admin, "Title").fill("It hurts");
  await choose(admin, "Tracker id or handle", "Pain diary");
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

const onlyCoaches = "Only you, your coaches and the admins can read this.";

async function notePain(member: Page, complaint: string): Promise<void> {
  await button(member, "New").click();
  await member.getByRole("menuitem", { name: "It hurts" }).click();
  await expect(member.getByRole("dialog").getByText(onlyCoaches)).toBeVisible();
  await member.getByRole("dialog").getByRole("textbox").first().fill(complaint);
  await button(member, "Submit").click();
  await expect(member.getByRole("dialog")).toBeHidden();
}

/** Plans a therapy on each day of the week. */
async function planTherapy(member: Page): Promise<void> {
  await member.getByRole("tab", { name: "My week" }).click();
  await button(member, "Add new").click();
  await member.getByRole("button", { name: /^New schedule/ }).click();
  await expect(member.getByText(onlyCoaches)).toBeVisible();
  await member.getByRole("button", { name: /^Date range/ }).click();
  await member.getByRole("dialog").getByRole("button", { name: "Save" }).click();
  await button(member, "Add schedule").click();
  const entry = member.getByRole("dialog", { name: "Add schedule" });
  await field(entry, "Name").fill("Therapy with Dr. Klein");
  for (const day of ["Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun"])
    await entry.getByRole("button", { name: day }).click();
  await entry.getByRole("button", { name: "Save" }).click();
  await expect(entry).toBeHidden();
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
  await expect(member.getByRole("main").getByText(nameOf(physio))).toBeVisible();
  await member.getByRole("button", { name: /^Confirm/ }).click();
  await expect(member.getByText("Date confirmed")).toBeVisible();
}

/** Goes as far as the question before the card is charged. */
async function askForSessions(member: Page): Promise<void> {
  await button(member, "10 sessions €450.00").click();
  await field(member, "Card number").fill("4242 4242 4242 4242");
  for (const name of billing) await field(member, name).fill("Some text");
  await button(member, "Next").last().click();
  await expect(member.getByRole("heading", { name: "Your card will be charged €450.00" })).toBeVisible();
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
  for (const group of [rowers, staff]) await create(admin, "Groups", group);
  for (const person of [rower, mate, physio]) await takeIn(admin, person);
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
  await notePain(member, "My left knee");
  await member.getByRole("tab", { name: "My programs" }).click();
  await member.getByRole("button", { name: /^On the water/ }).click();
  await expect(member.getByRole("row", { name: "Trainings 2" })).toBeVisible();
  await member.getByRole("tab", { name: "My training" }).click();
  await expect(member.getByRole("img", { name: /: 90$/ })).toBeVisible();
  await bookTreatment(member);
  await askForSessions(member);
  await planTherapy(member);

  const therapist = await startBeside(browser, sandboxPort, physio.email);
  await therapist.getByRole("tab", { name: "My calls" }).click();
  await expect(therapist.getByRole("table").getByText(nameOf(rower))).toBeVisible();
  const planned = therapist.getByRole("table");
  await therapist.getByRole("tab", { name: "Everybody" }).click();
  for (const text of ["My left knee", "Therapy with Dr. Klein", nameOf(rower)])
    await expect(planned.getByText(text).first()).toBeVisible();

  const other = await startBeside(browser, sandboxPort, mate.email);
  await other.getByRole("tab", { name: "Everybody" }).click();
  await notePain(other, "My shoulder");
  await expect(other.getByRole("table").getByText("My shoulder")).toBeVisible();
  await expect(other.getByRole("table").getByText(/knee|Klein|Robin/)).toHaveCount(0);
});
