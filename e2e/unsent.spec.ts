import type { BrowserContext, Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { button, clients, signIn } from "./people";
import { photo } from "./photo";
import { expect, memberOrg, tell, test } from "./platform";

const storedWith = (sandbox: Sandbox, words: string) =>
  memberOrg(sandbox)
    .dispatches.between(undefined, undefined)
    .filter(({ body }) => body?.includes(words));

/** Nothing of that mutation arrives, while everything else does. */
const cut = (context: BrowserContext, mutation: string) =>
  context.route(/user\/graphql/, (route) =>
    route.request().postData()?.includes(`mutation ${mutation}`) ? route.abort() : route.fallback(),
  );

for (const { client, home, size, path, stream } of clients) {
  const isPhone = client === "phone";

  test.describe(`what is not sent yet, on the ${client}`, () => {
    // The member's own zone: a stream begins with the entries of their latest day.
    test.use({ viewport: size, hasTouch: isPhone, inShell: isPhone, timezoneId: "Europe/Berlin" });

    const editorOf = (page: Page) => page.getByRole("dialog", { name: "Write" });
    const textOf = (page: Page) => editorOf(page).getByRole("textbox", { name: "Say something..." });
    const submit = async (page: Page) => {
      await editorOf(page).getByRole("button", { name: "Submit" }).click();
      await expect(editorOf(page)).toBeHidden();
    };
    const cardWith = (page: Page, words: string) => page.getByRole("article").filter({ hasText: words });

    const openStream = (page: Page, sandbox: Sandbox) =>
      page.goto(path(`/${memberOrg(sandbox).id}/${stream}`));

    async function write(page: Page, shortcut: string) {
      await button(page, "New").click();
      await page.getByRole("menuitem", { name: shortcut }).click();
      await expect(editorOf(page)).toBeVisible();
    }

    /** A meal that the member logged before, with a text that others can change, too. */
    async function logMeal(page: Page, sandbox: Sandbox, text: string) {
      await write(page, "Log a meal");
      await textOf(page).fill(text);
      await submit(page);
      await expect.poll(() => storedWith(sandbox, text).length).toBe(1);
      return storedWith(sandbox, text)[0]!;
    }

    async function editCard(page: Page, words: string) {
      await cardWith(page, words).getByText(words).first().click();
      await page.getByRole("dialog").getByRole("button", { name: "Edit", exact: true }).first().click();
      await expect(textOf(page).first()).toBeVisible();
    }

    test.beforeEach(async ({ page, sandbox, sandboxPort }) => {
      page.on("dialog", (dialog) => dialog.accept());
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await openStream(page, sandbox);
    });

    test("a post with a picture outlives a reload, can be changed, and arrives once", async ({
      context,
      page,
      sandbox,
    }) => {
      await cut(context, "createUserDispatch");
      await write(page, "New post");
      await page.keyboard.type("By the lake");
      const chooser = isPhone ? undefined : page.waitForEvent("filechooser");
      await editorOf(page).getByRole("button", { name: "Attach from library" }).click();
      await (await chooser)?.setFiles(photo("lake.png"));
      await expect(editorOf(page).getByAltText("preview")).toBeVisible();
      await submit(page);
      const card = cardWith(page, "By the lake");
      await expect(card.getByText("Not sent")).toBeVisible();
      await page.reload();
      await expect(card.getByText("Not sent")).toBeVisible();
      await expect(card.getByRole("img", { name: "Attachment" })).toBeVisible();

      await card.getByRole("button", { name: "Edit" }).click();
      await expect(editorOf(page).getByAltText("preview")).toBeVisible();
      await editorOf(page).getByRole("textbox", { name: "Title..." }).fill("By the sea");
      await submit(page);
      await context.unrouteAll();
      await expect.poll(() => storedWith(sandbox, "By the").map(({ body }) => body)).toEqual(["By the sea"]);
      expect(storedWith(sandbox, "By the sea")[0]!.attachments).toHaveLength(1);
      await expect(page.getByText("Not sent")).toBeHidden();
      await expect(cardWith(page, "By the sea")).toHaveCount(1);
    });

    test("a second edit goes on from the first one that waits, and leaves what others changed", async ({
      context,
      page,
      sandbox,
    }) => {
      const meal = await logMeal(page, sandbox, "Porridge");
      await cut(context, "updateUserDispatch");
      await editCard(page, "Porridge");
      await textOf(page).first().fill("Porridge with plums");
      await submit(page);
      await expect(cardWith(page, "Porridge with plums").getByText("Not sent")).toBeVisible();
      memberOrg(sandbox).dispatches.update(meal, {
        taskState: "confirm",
        updatedAt: new Date().toISOString(),
      });

      await editCard(page, "Porridge with plums");
      await expect(textOf(page).first()).toHaveValue("Porridge with plums");
      await textOf(page).first().fill("Porridge with plums and tea");
      await submit(page);
      await context.unrouteAll();
      await expect
        .poll(() => storedWith(sandbox, "Porridge").map(({ body }) => body))
        .toEqual(["Porridge with plums and tea"]);
      expect(storedWith(sandbox, "Porridge")[0]!.taskState).toBe("confirm");
    });

    test("a coach's sentence is not overwritten unseen", async ({ page, sandbox }) => {
      const meal = await logMeal(page, sandbox, "Soup");
      const coach = (text: string) =>
        memberOrg(sandbox).dispatches.update(meal, {
          body: text,
          blocks: JSON.stringify([{ id: "a", kind: "text", content: text }]),
          updatedAt: new Date().toISOString(),
        });
      coach("Soup. Add some bread!");
      await editCard(page, "Soup");
      await expect(textOf(page).first()).toHaveValue("Soup. Add some bread!");
      await textOf(page).first().fill("Soup with bread");
      coach("Soup. Add some bread! And butter.");
      await submit(page);
      const note = page.getByRole("article").filter({ hasText: "This entry has been changed" });
      await expect(note).toBeVisible();
      expect(storedWith(sandbox, "And butter.")).toHaveLength(1);

      await note.getByRole("button", { name: "Edit" }).click();
      await expect(textOf(page).first()).toHaveValue("Soup with bread");
      await editorOf(page).getByRole("button", { name: "Show the other text" }).click();
      await expect(editorOf(page).getByText("And butter.")).toBeVisible();
      await textOf(page).first().fill("Soup with bread and butter");
      await submit(page);
      await expect
        .poll(() => storedWith(sandbox, "Soup").map(({ body }) => body))
        .toEqual(["Soup with bread and butter"]);
    });

    test("an edit of an entry that is gone ends, says so, and can be removed", async ({ page, sandbox }) => {
      const meal = await logMeal(page, sandbox, "Pancakes");
      await editCard(page, "Pancakes");
      await textOf(page).first().fill("Pancakes with jam");
      memberOrg(sandbox).dispatches.remove(meal);
      await submit(page);
      await expect(page.getByText("Your change was not sent")).toBeVisible();
      await page.goto(path(`/${memberOrg(sandbox).id}/outbox`));
      const card = cardWith(page, "Pancakes with jam");
      // If the page went before the answer was kept, it asks once more after 20 seconds.
      const reason = card.getByText("This entry has been deleted meanwhile.");
      await expect(reason).toBeVisible({ timeout: 40_000 });
      await card.getByRole("button", { name: "Delete" }).click();
      await expect(card).toBeHidden();
      await expect(page.getByText("All messages sent")).toBeVisible();
    });

    test("what the server refuses can be read with its reason, and removed", async ({ page, sandbox }) => {
      await write(page, "Log a meal");
      await textOf(page).fill("Nobody takes this");
      await expect(editorOf(page).getByRole("button", { name: "Submit" })).toBeEnabled();
      const { records } = memberOrg(sandbox);
      records.trackers = records.trackers.filter(({ handle }) => handle !== "meal");
      await submit(page);
      const card = cardWith(page, "Nobody takes this");
      await expect(card.getByText("The server doesn't take it")).toBeVisible();
      await card.getByRole("button", { name: "Delete" }).click();
      await expect(card).toBeHidden();
      await page.reload();
      await expect(page.getByRole("article").first()).toBeVisible();
      await expect(card).toBeHidden();
    });

    test("a draft that is sent in one window is gone in the other", async ({ context, page, sandbox }) => {
      const title = (window: Page) => editorOf(window).getByRole("textbox", { name: "Title..." });
      await write(page, "New post");
      await title(page).fill("Once is enough");
      const other = await context.newPage();
      await openStream(other, sandbox);
      await write(other, "New post");
      await expect(title(other)).toHaveValue("Once is enough");
      await submit(page);
      await expect(title(other)).toHaveValue("");
      await expect.poll(() => storedWith(sandbox, "Once is enough").length).toBe(1);
    });

    test("an entry waits for what its tracker says about privacy", async ({ page, sandbox, sandboxPort }) => {
      await write(page, "New post");
      await page.keyboard.type("Just for me");
      await tell(sandboxPort, { match: "query tracker(", delay: 2500, times: 5 });
      await editorOf(page).getByRole("button", { name: "Options" }).click();
      const options = page.getByRole("dialog", { name: "Options" });
      await options.getByRole("button", { name: "Weigh-in" }).click();
      await options.getByRole("button", { name: "Close" }).click();
      const send = editorOf(page).getByRole("button", { name: "Submit" });
      await expect(send).toBeDisabled();
      await expect(send).toBeEnabled();
      await submit(page);
      await expect.poll(() => storedWith(sandbox, "Just for me")[0]?.security).toBe("private");
    });
  });
}
