import type { Page } from "@playwright/test";
import { joinOrg, newPerson } from "../sandbox/seed/newPerson";
import { askForPin, button, clients, followMenu, openPeople, signIn } from "./people";
import { expect, memberOrg, tell, test } from "./platform";

const member = "member@demo.test";
const textbox = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });

async function openFamily(page: Page): Promise<void> {
  await followMenu(page, "Family");
  await expect(page.getByRole("heading", { name: "Users related to you" })).toBeVisible();
}

for (const { client, home, size, path } of clients) {
  test.describe(`people on the ${client}`, () => {
    test.use({ viewport: size });

    test.beforeEach(async ({ page }) => {
      await page.goto(home);
    });

    test("a new member is welcomed, tells about themselves, and is not asked again", async ({
      page,
      sandboxPort,
    }) => {
      const pin = await askForPin(page, sandboxPort, member);
      await page.getByRole("textbox", { name: "Please enter the code" }).fill(pin);
      await button(page, "Next").click();
      const wizard = page.getByRole("dialog", { name: "Your profile" });
      const next = wizard.getByRole("button", { name: "Next" });
      await expect(wizard.getByRole("heading", { name: "Good to have you here!" })).toBeVisible();
      await next.click();
      await textbox(page, "Display as").fill("");
      await expect(next).toBeDisabled();
      await textbox(page, "Display as").fill("Mia from Munich");
      for (let step = 0; step < 4; step++) await next.click();
      await wizard.getByRole("radio", { name: "Sleep better" }).check();
      await next.click();
      await expect(wizard.getByRole("heading", { name: "You’re all set" })).toBeVisible();
      await button(page, "Close").click();
      await expect(wizard).toBeHidden();

      await page.goto(path("/profile"));
      await page.reload();
      await expect(page.getByRole("main")).toContainText("Mia from Munich");
      await expect(page.getByRole("tabpanel")).toContainText("Sleep better");
      await expect(wizard).toBeHidden();
    });

    test("a profile shows who somebody is, and a follow that the server refuses is taken back", async ({
      page,
      sandboxPort,
    }) => {
      await signIn(page, sandboxPort, member);
      await openPeople(page);
      await page.getByText("Amélie Laurent").click();
      const profile = page.getByRole("dialog", { name: "Profile" });
      await expect(profile).toContainText("Europe/Paris");
      await expect(profile.getByRole("link", { name: "chat" })).toBeVisible();
      const like = profile.getByRole("tabpanel").getByRole("button", { name: /^Like/ }).first();
      await like.click();
      await expect(like).toHaveAttribute("aria-pressed", "true");
      await profile.getByRole("tab", { name: "About" }).click();
      const about = profile.getByRole("tabpanel");
      await expect(about).toContainText("Favourite sport");
      await about.getByText("Favourite sport").hover();
      await page.mouse.wheel(0, 2000);
      await expect(about).toBeInViewport({ ratio: 1 });
      await profile.getByRole("link", { name: "chat" }).click();
      await expect(textbox(page, "Message...")).toBeVisible();
      await page.goBack();
      await expect(about).toContainText("Favourite sport");

      const star = profile.getByRole("button", { name: "follow" });
      await tell(sandboxPort, { match: "mutation followUser", delay: 1500, status: 500 });
      await star.click();
      await expect(star).toHaveAttribute("aria-pressed", "true");
      await expect(star).toHaveAttribute("aria-pressed", "false");
      await star.click();
      await expect(star).toHaveAttribute("aria-pressed", "true");

      await page.keyboard.press("Escape");
      await button(page, "Menu").click();
      await expect(page.getByRole("link", { name: "Family" })).toBeVisible();
      await page.keyboard.press("Escape");
      await page.getByRole("combobox", { name: "Group" }).click();
      await page.getByRole("option", { name: "People I follow" }).click();
      await expect(page.getByText("Aoife Byrne")).toBeHidden();
      await expect(page.getByText("Amélie Laurent")).toBeVisible();
    });

    test("what members change in their profile shows at once, in the header too", async ({
      page,
      sandboxPort,
    }) => {
      await signIn(page, sandboxPort, member);
      await page.goto(path("/profile"));
      const header = page.locator(".profile-header");
      await page.getByRole("tab", { name: "Figures" }).click();
      await expect(page.getByRole("heading", { name: /^Day \d+/ })).toBeVisible();
      await page.getByRole("tab", { name: "My details" }).click();
      await textbox(page, "Motto").fill("Downhill is fine, too");
      await button(page, "Save").click();
      await expect(header).toContainText("Downhill is fine, too");

      await page.getByRole("tab", { name: "Me", exact: true }).click();
      const own = page.getByRole("tabpanel");
      await own.getByRole("button", { name: "Edit profile" }).click();
      await textbox(page, "Display as").fill("Mia B.");
      await button(page, "Save").click();
      await expect(header).toContainText("Mia B.");

      const picture = header.getByRole("img", { name: "user" });
      const before = await picture.getAttribute("src");
      await own.getByRole("button", { name: "Edit image" }).click();
      await button(page, "Turn the picture").click();
      await button(page, "Save").click();
      await expect(picture).not.toHaveAttribute("src", before ?? "");
      const turned = await picture.getAttribute("src");
      expect(turned).toContain("data:image/png");
      await page.reload();
      await expect(picture).toHaveAttribute("src", turned ?? "");
    });

    test("a member adds a child and corrects the details", async ({ page, sandboxPort }) => {
      await signIn(page, sandboxPort, member);
      await openFamily(page);
      await button(page, "Add").click();
      await textbox(page, "First name").fill("Lotta");
      await textbox(page, "Last name").fill("Berger");
      await page.reload();
      await button(page, "Add").click();
      await expect(textbox(page, "First name")).toHaveValue("Lotta");
      await expect(button(page, "Create")).toBeDisabled();
      await page.getByRole("radio", { name: "Female" }).check();
      await textbox(page, "Date of birth").fill("5 May 2014");
      await page.keyboard.press("Tab");
      await button(page, "Create").click();
      const lotta = page.locator(".user-card").filter({ hasText: "Lotta Berger" });
      await expect(lotta).toContainText("Child");

      await lotta.getByRole("button", { name: "Edit" }).click();
      await textbox(page, "First name").fill("Lotte");
      await page.reload();
      await lotta.getByRole("button", { name: "Edit" }).click();
      await expect(page.getByText("Draft")).toBeVisible();
      await expect(textbox(page, "First name")).toHaveValue("Lotte");
      await button(page, "Update").click();
      await expect(page.getByText("Lotte Berger")).toBeVisible();
    });

    test("every filter of the search finds its people", async ({ page, sandboxPort }) => {
      await signIn(page, sandboxPort, member);
      const org = /[0-9a-f-]{36}/.exec(page.url())?.[0];
      await page.goto(path(`/${org}/create-relation`));
      const found = page.locator(".user-search-results");
      let filter = "Name";
      const search = async (next: string, text: string, ...names: string[]) => {
        if (next !== filter) {
          await button(page, filter).click();
          await page.getByRole("dialog").getByRole("button", { name: next, exact: true }).click();
          filter = next;
        }
        await textbox(page, `Search by ${next}`).fill(text);
        await expect(found.getByRole("listitem")).toHaveCount(names.length);
        await expect(found.getByRole("listitem")).toContainText(names);
      };
      // Each finds somebody else than the one before it: until it has asked, the button still takes a press.
      await search("Name", "laur", "Amélie Laurent");
      await search("Phone", "+34 612 345 702", "Tomás Rivera");
      await search("Email", "admin@demo.test", "Ada Lindqvist");
      await search("Coaches", "rivera", "Tomás Rivera");
      await search("Following", "lindqvist", "Ada Lindqvist");
      await search("Followers", "nobody at all");
    });

    test("admins see what the org keeps about a member, and the member doesn't", async ({
      page,
      sandboxPort,
    }) => {
      const tabs = page.getByRole("dialog", { name: "Profile" }).getByRole("tab");
      await signIn(page, sandboxPort, member);
      await openPeople(page);
      await page.getByText("Amélie Laurent").click();
      await expect(tabs.last()).toHaveText("Groups");

      await page.evaluate(() => localStorage.clear());
      await page.goto("about:blank");
      await page.goto(home);
      await signIn(page, sandboxPort, "admin@demo.test");
      await openPeople(page);
      await page.getByText("Amélie Laurent").click();
      await tabs.filter({ hasText: "Record" }).click();
      await expect(page.getByRole("row", { name: "Last, First Laurent, Amélie" })).toBeVisible();
      await tabs.filter({ hasText: "Labels" }).click();
      const label = page.getByRole("checkbox", { name: "Early riser" });
      await label.click();
      await expect(label).toBeChecked();
    });
  });
}

test("keys scroll a long list on once the row with the focus is far out of sight", async ({
  page,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, member);
  await openPeople(page);
  await button(page, "Adam Reed").focus();
  await page.keyboard.press("End");
  await expect(button(page, "Zanele Dlamini")).toBeInViewport();
  await page.keyboard.press("Home");
  await expect(button(page, "Adam Reed")).toBeInViewport();
});

test("keys scroll what a tab has just opened, and Tab goes on from there", async ({ page, sandboxPort }) => {
  await page.goto("/");
  await signIn(page, sandboxPort, member);
  await openPeople(page);
  const last = button(page, "Zanele Dlamini");
  await expect(button(page, "Adam Reed")).toBeVisible();
  await page.keyboard.press("PageDown");
  await page.keyboard.press("End");
  await expect(last).toBeInViewport({ ratio: 1 });
  await page.keyboard.press("Tab");
  await expect(page.getByRole("main").locator("button:focus")).toBeInViewport();
  await expect(last).toBeInViewport({ ratio: 1 });
});

test("a list of 5,000 people asks for names in batches and for each face once", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  const org = memberOrg(sandbox);
  for (let number = org.members.size; number < 5000; number++) {
    const last = String(number).padStart(4, "0");
    const person = newPerson({ email: `${last}@demo.test`, first: "Zoe", last });
    sandbox.platform.people.set(person.id, person);
    joinOrg(org, person);
  }
  await page.goto("/");
  await signIn(page, sandboxPort, member);
  await openPeople(page);
  await expect(page.getByText("Ada Lindqvist")).toBeVisible();
  // Faces that are still on their way would be asked for again.
  const faces = page.getByRole("img", { name: "user" });
  await expect(async () => {
    const shown = await faces.count();
    await page.waitForTimeout(1000);
    expect(shown).toBeGreaterThan(5);
    expect(await faces.count()).toBe(shown);
  }).toPass();

  const asked = { names: 0, faces: [] as string[] };
  page.on("request", (request) => {
    if (request.postData()?.includes("findUserById")) asked.names++;
    if (request.url().includes("/profile/")) asked.faces.push(request.url());
  });
  await page.reload();
  await expect(faces.first()).toBeVisible();
  expect(asked.faces).toEqual([]);

  await page.getByText("Ada Lindqvist").hover();
  const last = page.getByText("Zoe 4999");
  await expect(async () => {
    await page.mouse.wheel(0, 40_000);
    await expect(last).toBeVisible({ timeout: 100 });
  }).toPass();
  await expect.poll(() => asked.faces.length).toBeGreaterThan(5);
  expect(asked.faces.length).toBeLessThan(500);
  expect(new Set(asked.faces).size).toBe(asked.faces.length);
  expect(asked.names).toBeLessThan(30);

  await page.getByRole("textbox", { name: "Search" }).fill("zoe 1");
  await expect(page.getByText("Zoe 1000")).toBeInViewport();
});
