import type { Sandbox } from "../sandbox/server";
import { field, giveTo, openConsole, openRecord, save, startAdmin, startBeside } from "./console";
import { button, followMenu, signIn } from "./people";
import { expect, tell, test } from "./platform";

/** The name of the stream in which a post with this text is stored. */
function swimlaneOf({ platform }: Sandbox, text: string): string | undefined {
  for (const { dispatches, records } of platform.orgs) {
    const post = dispatches.between(undefined, undefined).find(({ body }) => body?.includes(text));
    if (post) return records.swimlanes.find(({ id }) => id === post.swimlaneId)?.name;
  }
  return undefined;
}

test("an admin adds a person and puts them into a group, whose chat and stream are then theirs", async ({
  page,
  browser,
  sandbox,
  sandboxPort,
}) => {
  const email = "sinead@example.org";
  await startAdmin(page, sandboxPort, "addusers");
  await page.getByLabel("User email").fill(email);
  await page.getByLabel("First name").fill("Sinéad");
  await expect(button(page, "Create user")).toBeDisabled();
  await page.getByLabel("Last name").fill("O'Brien");
  await page.getByLabel("Optional mobile number").fill("+353 85 555 0100");
  await page.getByLabel("Select group").click();
  await page.getByRole("option", { name: "Staff" }).click();
  await tell(sandboxPort, { match: "createUser", status: 500 });
  await page.getByLabel("Last name").press("Enter");
  await expect(page.getByText(`Error adding ${email}`)).toBeVisible();
  await expect(page.getByLabel("Last name")).toBeFocused();
  await tell(sandboxPort, { match: "createUser", lose: true });
  await button(page, "Create user").click();
  await expect(page.getByText(`User ${email} added successfully`)).toBeVisible();
  await expect(page.getByLabel("User email")).toHaveValue("");

  await openConsole(page, "groups");
  await openRecord(page, "Coaches", "User list");
  const picker = page.locator(".add-person");
  await picker.getByRole("textbox", { name: "Search" }).fill("O'Brien");
  await picker.getByRole("button", { name: "Sinéad O'Brien" }).click();
  await tell(sandboxPort, { match: "addGroupMembership", status: 500 });
  await button(page, "Add").click();
  await expect(page.getByText("There was a problem saving")).toBeVisible();
  await button(page, "Add").click();
  const members = page.locator(".roster");
  await expect(members.getByText("Sinéad O'Brien")).toBeVisible();

  const newcomer = await startBeside(browser, sandboxPort, email);
  await newcomer.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  for (const channel of ["Kitchen talk", "Everybody"])
    await expect(newcomer.getByText(channel).first()).toBeVisible();
  await newcomer.getByRole("banner").getByRole("tab", { name: "Stream" }).click();
  await button(newcomer, "New").click();
  await newcomer.getByRole("menuitem", { name: "New post" }).click();
  await newcomer.getByRole("dialog").getByRole("textbox").first().fill("Hello from Galway");
  await button(newcomer, "Options").click();
  const options = newcomer.getByRole("dialog", { name: "Options" });
  await options.getByRole("button", { name: "News" }).click();
  await options.getByRole("button", { name: "Close" }).click();
  await button(newcomer, "Submit").click();
  await expect.poll(() => swimlaneOf(sandbox, "Hello from Galway")).toBe("News");

  await tell(sandboxPort, { match: "removeGroupMembership", status: 500 });
  const newcomerRow = members.locator(".user-row", { hasText: "Sinéad O'Brien" });
  const remove = async () => {
    await newcomerRow.getByRole("button", { name: "Remove" }).click();
    await newcomerRow.getByRole("button", { name: "Yes, remove" }).click();
  };
  await remove();
  await expect(page.getByText("There was a problem saving")).toBeVisible();
  await remove();
  await expect(members.getByText("Sinéad O'Brien")).toHaveCount(0);
});

test("whoever an admin puts in charge of a managed channel reads what members write there", async ({
  page,
  browser,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "managedChannels");
  // The server doesn't tell which one is new.
  await button(page, "Add an entry").click();
  await page.getByRole("button", { name: /^New / }).click();
  await field(page, "Name").fill("Ask about sleep");
  await save(page);
  await page.getByRole("tab", { name: "User list" }).click();
  const picker = page.locator(".add-person");
  await picker.getByRole("textbox", { name: "Search" }).fill("Rivera");
  await picker.getByRole("button", { name: "Tomás Rivera" }).click();
  await button(page, "Add").click();
  await expect(page.locator(".roster").getByText("Tomás Rivera")).toBeVisible();
  await giveTo(page, "Members");

  const member = await startBeside(browser, sandboxPort, "member@demo.test", "/phone/");
  await member.getByRole("tab", { name: "Chat" }).click();
  // The screen before has a button of that name, too.
  await expect(member.getByText("Kitchen talk")).toBeVisible();
  await button(member, "New").click();
  await member.getByRole("menuitem", { name: "Ask about sleep" }).click();
  await member.getByPlaceholder("Ask about sleep").fill("I wake up at four");
  await button(member, "Send").dispatchEvent("click");

  const coach = await startBeside(browser, sandboxPort, "trainer@demo.test");
  await coach.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  await coach.getByText("Managed channels").click();
  await expect(coach.getByText("I wake up at four").first()).toBeVisible();
});

test("what an admin changes of a person goes to the one who is marked, also while answers are late", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "users");
  const person = (name: string) => page.getByRole("button", { name, exact: true });
  const title = page.getByRole("textbox", { name: "Title", exact: true });
  await person("Adam Reed").click();
  await page.getByRole("tab", { name: "Edit", exact: true }).click();
  await expect(title).toBeVisible();

  await tell(sandboxPort, { match: "adminUser(", delay: 1500 });
  await person("Astrid Holm").click();
  await person("Ben Carter").click();
  await expect(page.getByRole("heading", { level: 2, name: "Ben Carter" })).toBeVisible();
  await title.fill("Captain");
  await page.waitForTimeout(1500);
  await page.keyboard.press("Control+s");
  await expect(page.getByText("Not saved yet")).toBeHidden();

  await page.getByRole("tab", { name: "View", exact: true }).click();
  await expect(page.getByRole("row", { name: "Title" })).toContainText("Captain");
  await expect(page.getByRole("row", { name: "Email" })).toContainText("ben.carter");
  await person("Astrid Holm").click();
  await expect(page.getByRole("row", { name: "Email" })).toContainText("astrid.holm");
  await expect(page.getByRole("row", { name: "Title" })).not.toContainText("Captain");
});

test("a coach who is no admin adds a person, and finds them", async ({ page, sandboxPort }) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "trainer@demo.test");
  await followMenu(page, "Add people");
  await page.getByRole("tab", { name: "Create user" }).click();
  await page.getByLabel("User email").fill("admin@demo.test");
  await page.getByLabel("First name").fill("Zoltán");
  await page.getByLabel("Last name").fill("Szabó");
  await button(page, "Create user").click();
  await expect(page.getByRole("alert")).toContainText("This person is a member already");
  await page.reload();
  await page.getByRole("tab", { name: "Create user" }).click();
  await page.getByLabel("User email").fill("zoltan@example.org");
  await button(page, "Create user").click();
  await expect(page.getByText("User zoltan@example.org added successfully")).toBeVisible();

  await page.getByRole("tab", { name: "Users" }).click();
  await page.getByPlaceholder("Search by Name").fill("zolt");
  await expect(page.getByText("Zoltán Szabó")).toBeVisible();
});
