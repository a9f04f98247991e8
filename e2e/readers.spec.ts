import { idOf } from "../sandbox/ids";
import { mayRead } from "../sandbox/queries/dispatchQuery";
import { startBeside } from "./console";
import { askForPin, button, signIn } from "./people";
import { expect, memberOrg, tell, test } from "./platform";

type Org = ReturnType<typeof memberOrg>;

/** An admin has changed options of a tracker. */
function setOptions({ records }: Org, handle: string, changes: object): void {
  const tracker = records.trackers.find((record) => record.handle === handle)!;
  const schema = JSON.parse(String(tracker.schemaText));
  tracker.schemaText = JSON.stringify({ ...schema, $options: { ...schema.$options, ...changes } });
}

const storedWith = ({ dispatches }: Org, text: string) =>
  dispatches.between(undefined, undefined).filter(({ data }) => data?.includes(text));

test.use({ viewport: { width: 1440, height: 900 } });

test("a private entry whose page reloads before its form has come stays private", async ({
  browser,
  page,
  sandbox,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  const org = memberOrg(sandbox);
  const stream = `/${org.id}/stream/all`;
  const editor = page.getByRole("dialog", { name: "Write" });
  const title = editor.getByRole("textbox", { name: "Title..." });
  const submit = editor.getByRole("button", { name: "Submit" });
  const begin = async () => {
    await page.goto(stream);
    await button(page, "New").click();
    await page.getByRole("menuitem", { name: "New post" }).click();
  };

  await begin();
  await title.fill("Good morning everybody");
  await expect(editor.getByText(/Everybody in .* can read this/)).toBeVisible();
  await submit.click();
  await expect(editor).toBeHidden();

  await begin();
  await title.fill("Dear diary");
  await tell(sandboxPort, { match: "query tracker(", delay: 3000, times: 2 });
  await editor.getByRole("button", { name: "Options" }).click();
  const options = page.getByRole("dialog", { name: "Options" });
  await options.getByRole("button", { name: "Weigh-in" }).click();
  await options.getByRole("button", { name: "Close" }).click();
  await page.reload();
  await begin();
  // Nobody knows yet who may read it.
  await expect(submit).toBeDisabled();
  await expect(editor.getByText("can read this")).toBeHidden();
  await expect(editor.getByText("Only you, your coaches and the admins can read this.")).toBeVisible();
  await submit.click();
  const stored = () =>
    org.dispatches.between(undefined, undefined).filter(({ body }) => body?.includes("Dear diary"));
  await expect.poll(stored).toMatchObject([{ security: "private" }]);

  const other = await startBeside(browser, sandboxPort, "emeka.okafor@example.org");
  await other.goto(stream);
  await expect(other.getByText("Good morning everybody").first()).toBeVisible();
  await expect(other.getByText("Dear diary")).toHaveCount(0);
});

test("what a new member answers stays with them and their coaches where the swimlane is closed to them", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  const org = memberOrg(sandbox);
  const isClosed = { swimlaneSelection: "selected", swimlaneApply: "staffroom" };
  setOptions(org, "intake", { ...isClosed, security: undefined });
  setOptions(org, "goals", isClosed);
  const before = new Set(storedWith(org, "Sleep better"));
  const added = () => storedWith(org, "Sleep better").filter((dispatch) => !before.has(dispatch));
  await page.goto("/");
  const pin = await askForPin(page, sandboxPort, "member@demo.test");
  await page.getByRole("textbox", { name: "Please enter the code" }).fill(pin);
  await button(page, "Next").click();
  const wizard = page.getByRole("dialog", { name: "Your profile" });
  for (let step = 0; step < 5; step++) await wizard.getByRole("button", { name: "Next" }).click();
  await expect(wizard.getByText("Only you, your coaches and the admins can read this.")).toBeVisible();
  await wizard.getByRole("radio", { name: "Sleep better" }).check();
  await wizard.getByRole("button", { name: "Next" }).click();
  await button(page, "Close").click();
  await expect.poll(added).toMatchObject([{ swimlaneId: null, security: "private" }]);
  const [intake] = added();

  await button(page, "New").click();
  await page.getByRole("menuitem", { name: "First visit" }).click();
  const form = page.getByRole("dialog");
  await form.getByRole("textbox").first().fill("Climb a hill");
  await form.getByRole("button", { name: "Next" }).click();
  await form.getByRole("button", { name: "Done" }).click();
  await expect.poll(() => storedWith(org, "Climb a hill")).toMatchObject([{ swimlaneId: null }]);

  // A profile leaves private entries out, also for those who may read them.
  const isOpenTo = (email: string) => {
    const member = org.members.get(idOf(email))!;
    return mayRead({ org, member, today: "", channelMembers: () => [], relatives: () => [] })(intake!);
  };
  const readers = ["member@demo.test", "trainer@demo.test", "emeka.okafor@example.org"];
  expect(readers.map(isOpenTo)).toEqual([true, true, false]);
});

test("a coach's own choice of readers opens no client's entry", async ({ page, sandbox, sandboxPort }) => {
  const org = memberOrg(sandbox);
  setOptions(org, "coachNote", { security: { setting: "private", min: "org", max: "private" } });
  await page.goto("/");
  await signIn(page, sandboxPort, "trainer@demo.test");
  const editor = page.getByRole("dialog", { name: "Write" });
  const headline = editor.getByRole("textbox", { name: "In a nutshell" });
  const submit = editor.getByRole("button", { name: "Submit" });

  await page.goto(`/${org.id}/stream/all`);
  await button(page, "New").click();
  await page.getByRole("menuitem", { name: "New post" }).click();
  await editor.getByRole("button", { name: "Options" }).click();
  const options = page.getByRole("dialog", { name: "Options" });
  await options.getByRole("button", { name: "Coach's note" }).click();
  await options.getByRole("button", { name: org.name }).click();
  await options.getByRole("button", { name: "Close" }).click();
  await headline.fill("Away on Friday");
  await expect(editor.getByText(/Everybody in .* can read this/)).toBeVisible();
  await submit.click();
  await expect(editor).toBeHidden();

  const coaching = org.records.layouts.find(({ handle }) => handle === "coaching")!;
  await page.goto(`/${org.id}/page/coaching/${coaching.id}`);
  await button(page, "+ Add").first().click();
  await expect(
    editor.getByText("Only you, the person whom this is about, their coaches and the admins can read this."),
  ).toBeVisible();
  await headline.fill("Sleeps badly");
  await submit.click();
  await expect.poll(() => storedWith(org, "Sleeps badly")).toMatchObject([{ security: "private" }]);
  expect(storedWith(org, "Away on Friday")).toMatchObject([{ security: "org" }]);
});
