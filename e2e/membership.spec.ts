import { idOf } from "../sandbox/ids";
import { create, field, openConsole, openRecord, save, startAdmin } from "./console";
import { button, followMenu, giveEmail, signIn } from "./people";
import { expect, latestPin, memberOrg, test } from "./platform";

test("somebody is added with a new group, tells about themselves, is moved, let out while they look on, and let in again", async ({
  page: admin,
  browser,
  sandbox,
  sandboxPort,
}) => {
  const email = "iolana@example.org";
  await startAdmin(admin, sandboxPort, "groups");
  await create(admin, "Groups", "Rowers");
  await openConsole(admin, "addusers");
  await admin.getByLabel("User email").fill(email);
  await admin.getByLabel("First name").fill("Iolana");
  await admin.getByLabel("Last name").fill("Kealoha");
  await admin.getByLabel("Select group").click();
  await admin.getByRole("option", { name: "Rowers" }).click();
  await admin.getByLabel("Last name").press("Enter");
  await expect(admin.getByText(`User ${email} added successfully`)).toBeVisible();
  await expect(admin.getByLabel("User email")).toBeFocused();

  const newcomer = await (await browser.newContext()).newPage();
  await newcomer.clock.install();
  await newcomer.goto("http://localhost:8080/");
  await giveEmail(newcomer, email);
  await newcomer.getByText("Skip entering mobile").click();
  await button(newcomer, "Send code").click();
  await newcomer.getByRole("textbox", { name: "Please enter the code" }).waitFor();
  // As some phones paste it.
  const pin = (await latestPin(sandboxPort, email)).replace(/^.../, "$& ");
  await newcomer.getByRole("textbox", { name: "Please enter the code" }).fill(pin);
  await button(newcomer, "Next").click();

  const wizard = newcomer.getByRole("dialog", { name: "Your profile" });
  const next = wizard.getByRole("button", { name: "Next" });
  await expect(wizard.getByRole("heading", { name: "Good to have you here!" })).toBeVisible();
  const place = await next.boundingBox();
  await next.click();
  await next.click();
  await wizard.getByRole("radio", { name: "Female", exact: true }).check();
  for (let step = 0; step < 3; step++) await next.click();
  await wizard.getByRole("radio", { name: "Sleep better" }).check();
  // No step moves it away from the mouse.
  expect(await next.boundingBox()).toEqual(place);
  await next.click();
  await expect(wizard.getByRole("heading", { name: "You’re all set" })).toBeVisible();
  await button(newcomer, "Close").click();
  await expect(wizard).toBeHidden();

  // A list that is late tells of a change only when it is asked again.
  const passMinutesUntil = (isSeen: () => Promise<void>) =>
    expect(async () => {
      await newcomer.clock.fastForward(120_000);
      await isSeen();
    }).toPass();
  await openConsole(admin, "groups");
  await openRecord(admin, "Coaches", "User list");
  const picker = admin.locator(".add-person");
  await picker.getByRole("textbox", { name: "Search" }).fill("Kealoha");
  await picker.getByRole("button", { name: "Iolana Kealoha" }).click();
  await button(admin, "Add").click();
  await expect(admin.locator(".roster").getByText("Iolana Kealoha")).toBeVisible();

  await openConsole(admin, "users");
  await field(admin, "Search").fill("Kealoha");
  await expect(admin.getByRole("button", { name: "Ada Lindqvist" })).toBeHidden();
  await openRecord(admin, "Iolana Kealoha");
  await admin.getByRole("switch", { name: "Status" }).uncheck();
  await save(admin);
  const alone = newcomer.getByText("You don't belong to an organization yet.");
  await passMinutesUntil(() => expect(alone).toBeVisible({ timeout: 10_000 }));
  await expect(newcomer.getByText("You no longer belong to")).toBeVisible();

  await openConsole(admin, "addusers");
  await admin.getByLabel("User email").fill(email);
  await admin.getByLabel("First name").fill("Iolana");
  await admin.getByLabel("Last name").fill("Kealoha");
  await admin.getByLabel("Select group").click();
  await admin.getByRole("option", { name: "Coaches" }).click();
  await button(admin, "Create user").click();
  await expect(button(admin, "Let in again")).toBeVisible();
  // Somebody else's address has nothing to do with that.
  await admin.getByLabel("User email").fill("somebody@example.org");
  await expect(button(admin, "Let in again")).toBeHidden();
  await admin.getByLabel("User email").fill(email);
  await button(admin, "Create user").click();
  const { members } = memberOrg(sandbox);
  const member = [...members.values()].find(({ person }) => person.email === email)!;
  member.role = "admin";
  member.groups.clear();
  await button(admin, "Let in again").click();
  await expect(admin.getByText(`User ${email} added successfully`)).toBeVisible();
  expect(member).toMatchObject({ role: "user", status: "active" });
  expect(member.groups.size).toBe(1);
  await passMinutesUntil(() => expect(alone).toBeHidden({ timeout: 10_000 }));
});

test("whoever goes back to an org that has let them out reads so, and is led to the other one", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  const email = "admin@demo.test";
  await page.clock.install();
  await page.goto("/");
  await signIn(page, sandboxPort, email);
  await followMenu(page, "Harbour Leadership Academy");
  const banner = page.getByRole("banner");
  await expect(banner.getByText("Harbour Leadership Academy")).toBeVisible();
  await banner.getByRole("tab", { name: "People" }).click();
  await expect(page.getByRole("heading", { level: 1, name: "People" })).toBeAttached();

  const harbour = sandbox.platform.orgs.find(({ name }) => name === "Harbour Leadership Academy")!;
  harbour.members.delete(idOf(email));
  await page.clock.fastForward(120_000);
  await expect(page.getByText("You no longer belong to Harbour Leadership Academy")).toBeVisible();
  // They are led to the other org's first screen.
  await expect(banner.getByRole("tab", { name: "Stream", selected: true })).toBeVisible();
  await page.goBack();
  await expect(page.getByText("leads to an organization that you don't belong to")).toBeVisible();
  await expect(banner.getByRole("tab", { name: "Stream", selected: true })).toBeVisible();
  await expect(page).toHaveURL(new RegExp(memberOrg(sandbox).id));
});
