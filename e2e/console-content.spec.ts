import type { Page } from "@playwright/test";
import { build, choose, field, save, startAdmin, startBeside } from "./console";
import { button, tap } from "./people";
import { expect, memberOrg, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 }, actionTimeout: 30_000 });

/** Makes a new record of the page, to be built as what it is. */
const buildContent = (page: Page, name: string, classification: string, builder: string) =>
  build(page, name, async () => {
    await field(page, "Classification").fill(classification);
    await choose(page, "Schema builder", builder);
  });

async function letMembersSee(page: Page): Promise<void> {
  await save(page);
  await page.getByRole("tab", { name: "Security", exact: true }).click();
  await page.getByRole("switch", { name: "Members", exact: true }).check();
}

async function addExercise(page: Page, name: string): Promise<void> {
  await button(page, "+ Add new exercise").click();
  const dialog = page.getByRole("dialog");
  await dialog.getByPlaceholder("Find exercise").fill(name);
  await page.getByRole("option", { name }).click();
  await dialog.getByRole("button", { name: "Save" }).click();
  await expect(dialog).toBeHidden();
}

/** Does each set of an exercise, and rests for as long as it says. */
async function train(page: Page, sets: string[]): Promise<void> {
  for (const set of sets) {
    await tap(page.getByRole("button", { name: new RegExp(`^${set}.*Tap to finish`) }));
    const rests = page.getByRole("button", { name: /^Rest/ });
    if (await rests.isVisible()) await page.clock.fastForward(31_000);
  }
}

test("an admin builds a workout and a story from nothing, and a member goes through both on the phone", async ({
  page: admin,
  browser,
  sandbox,
  sandboxPort,
}) => {
  test.slow();
  await startAdmin(admin, sandboxPort, "dataLayout");
  await buildContent(admin, "Morning", "program", "Tasks of a program");
  await admin.getByRole("region", { name: "Tasks" }).getByRole("button", { name: "+ Add row" }).click();
  await field(admin, "Title").fill("Up with the sun");
  await field(admin, "Handle").fill("sun");
  await choose(admin, "Entry type", "Exercise list");
  await choose(admin, "Cycle workout", "True");
  await field(admin, "Cycle count").fill("2");
  await addExercise(admin, "Squats");
  await addExercise(admin, "Push-ups");
  await addExercise(admin, "Plank");
  await addExercise(admin, "Lunges");
  const exercises = admin.getByRole("group", { name: "Exercises" });
  await exercises.getByRole("combobox", { name: "Or next" }).nth(1).click();
  await admin.getByRole("option", { name: "True" }).click();
  await letMembersSee(admin);

  await buildContent(
    admin,
    "First steps",
    "assistant",
    'Story of the assistant (classification: "assistant")',
  );
  const story = admin.getByRole("region", { name: "Story" });
  await story.getByRole("button", { name: "+ Add row" }).click();
  await field(admin, "Message (English)").fill("Good to see you.");
  await story.getByRole("button", { name: "+ Add row" }).click();
  await admin.keyboard.type("How did you sleep?");
  await choose(admin, "Action", "Dispatch");
  await field(admin, "Button text").fill("Tell me");
  await choose(admin, "Tracker", "Sleep");
  await letMembersSee(admin);

  const member = await startBeside(browser, sandboxPort, "member@demo.test", "/phone/");
  const org = memberOrg(sandbox);
  const content = org.records.layouts.find(({ name }) => name === "Morning")!.id;
  const training = org.records.trackers.find(({ handle }) => handle === "training")!.id;
  await member.goto(`/phone/#/${org.id}/content/${content}/~/~/${training}/sun/new`);
  await expect(member.getByRole("heading", { level: 1, name: "Up with the sun" })).toBeVisible();
  for (const name of ["Squats", "Push-ups", "Plank", "Lunges"]) {
    await expect(member.getByRole("button", { name: new RegExp(`^${name}`) })).toBeVisible();
  }
  await member.clock.install();
  await button(member, "START").click();
  for (const _round of ["first", "second"]) {
    await train(member, ["Set 1", "Set 2", "Set 3"]);
    await member.getByRole("button", { name: /^Push-ups/ }).click();
    await train(member, ["Set 1", "Set 2"]);
    await train(member, ["Set 1 / L", "Set 1 / R", "Set 2 / L", "Set 2 / R"]);
  }
  await button(member, "Submit").click();
  const entries = () => org.dispatches.between(undefined, undefined).map(({ data }) => `${data}`);
  await expect.poll(() => entries().filter((data) => data.includes("Up with the sun"))).toHaveLength(1);

  await member.goto(`/phone/#/${org.id}/assistants`);
  await member.getByRole("link", { name: /^First steps/ }).click();
  await expect(member.getByText("Good to see you.")).toBeVisible();
  await button(member, "Next").click();
  await expect(member.getByText("How did you sleep?")).toBeVisible();
  await button(member, "Tell me").click();
  await expect(member.getByRole("dialog", { name: "Write" })).toBeVisible();
});
