import type { Locator, Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { button, clients, signIn } from "./people";
import { photo } from "./photo";
import { expect, memberOrg, tell, test } from "./platform";

const titleOf = (editor: Locator) => editor.getByRole("textbox", { name: "Title..." });

/** All that is stored with these words in it. */
const storedWith = ({ platform }: Sandbox, words: string) =>
  platform.orgs
    .flatMap((org) => org.dispatches.between(undefined, undefined))
    .filter(({ body, data }) => `${body} ${data}`.includes(words));

for (const { client, home, size, path, stream } of clients) {
  const isPhone = client === "phone";

  test.describe(`the editor on the ${client}`, () => {
    test.use({ viewport: size, hasTouch: isPhone });

    const openStream = (page: Page, sandbox: Sandbox) =>
      page.goto(path(`/${memberOrg(sandbox).id}/${stream}`));

    async function openEditor(page: Page, shortcut = "New post"): Promise<Locator> {
      await button(page, "New").click();
      await page.getByRole("menuitem", { name: shortcut }).click();
      const editor = page.getByRole("dialog", { name: "Write" });
      // Whoever opens it can begin to type; the writing of an entry comes after its values.
      if (shortcut === "New post") await expect(titleOf(editor)).toBeFocused();
      return editor;
    }

    async function attach(page: Page, editor: Locator, tool: string, files: ReturnType<typeof photo>[]) {
      const chooser = page.waitForEvent("filechooser");
      await editor.getByRole("toolbar").getByRole("button", { name: tool }).click();
      await (await chooser).setFiles(files);
    }

    test.beforeEach(async ({ page, sandbox, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await openStream(page, sandbox);
    });

    test("everything that belongs to a dispatch is stored as it was written", async ({ page, sandbox }) => {
      const editor = await openEditor(page);
      // The soft keyboard takes the lower half.
      if (isPhone) await page.setViewportSize({ width: 390, height: 430 });
      await page.keyboard.type("Walk by the lake");
      await page.keyboard.press("Enter");
      await page.keyboard.type("Bring water & <b>good</b> shoes. مرحبا 👟");
      const { x, y } = (await titleOf(editor).boundingBox())!;
      await attach(page, editor, "Attach from library", [photo("lake.png"), photo("path.png")]);
      await expect(editor.getByAltText("preview")).toHaveCount(2);
      expect(await titleOf(editor).boundingBox()).toMatchObject({ x, y });
      await attach(page, editor, "Add file", [{ ...photo("Plan.pdf"), mimeType: "application/pdf" }]);
      await expect(editor.getByText("Plan.pdf")).toBeVisible();

      const { width, height } = page.viewportSize()!;
      for (const tool of await editor.getByRole("toolbar").locator("button, [role=button]").all()) {
        const box = (await tool.boundingBox())!;
        expect(Math.min(box.width, box.height)).toBeGreaterThanOrEqual(44);
        expect(box.y + box.height).toBeLessThanOrEqual(height);
        expect(box.x + box.width).toBeLessThanOrEqual(width);
      }

      await editor.getByRole("button", { name: "Options" }).click();
      const options = page.getByRole("dialog", { name: "Options" });
      await options.getByRole("button", { name: "Recipes" }).click();
      await options.getByRole("button", { name: "Coaching call" }).click();
      await options.getByRole("button", { name: "Close" }).click();
      await editor.getByRole("radio", { name: "Nutrition" }).check();
      await editor.getByRole("button", { name: "Time of day" }).click();
      await editor.getByLabel("Start").fill("09:30");
      await editor.getByLabel("End", { exact: true }).fill("11:00");
      await editor.getByRole("button", { name: /, \d{4}$/ }).click();
      await page.getByRole("gridcell", { name: "15", exact: true }).click();
      await editor.getByRole("button", { name: "Submit" }).click();
      await expect(editor).toBeHidden();

      await expect.poll(() => storedWith(sandbox, "Walk by the lake").length).toBe(1);
      const [dispatch] = storedWith(sandbox, "Walk by the lake");
      const { records } = memberOrg(sandbox);
      expect(dispatch).toMatchObject({
        body: "Walk by the lake\r\nBring water & <b>good</b> shoes. مرحبا 👟",
        when: expect.stringMatching(/-15$/),
        swimlaneId: records.swimlanes.find(({ name }) => name === "Recipes")!.id,
        trackerId: records.trackers.find(({ name }) => name === "Coaching call")!.id,
        taskState: "confirm",
      });
      expect(JSON.parse(dispatch!.data!)).toMatchObject({ topic: "Nutrition" });
      const shownTime = (time?: string | null) =>
        page.evaluate((text) => new Date(text).toTimeString().slice(0, 5), time!);
      expect(await shownTime(dispatch!.startTime)).toBe("09:30");
      expect(await shownTime(dispatch!.endTime)).toBe("11:00");
      const names = dispatch!.attachments.map((id) => sandbox.platform.attachments.get(id)!.fileName);
      expect(names.sort()).toEqual(["Plan.pdf", "lake.png", "path.png"]);
      expect(JSON.parse(dispatch!.blocks!).map(({ kind }: { kind: string }) => kind)).toEqual([
        "header",
        "text",
        "attachment",
        "attachment",
        "attachment",
        "text",
      ]);
    });

    test("times are those that were typed, also where the start passes the end", async ({ page }) => {
      const editor = await openEditor(page);
      await editor.getByRole("button", { name: "Time of day" }).click();
      const start = editor.getByLabel("Start");
      const end = editor.getByLabel("End", { exact: true });
      const type = async (time: Locator, keys: string) => {
        await time.click({ position: { x: 6, y: 10 } });
        await page.keyboard.type(keys);
      };
      await type(start, "0300p");
      await type(end, "0400p");
      await type(start, "0430p");
      await type(end, "0515p");
      await expect(end).toHaveValue("17:15");
      await type(start, "0910a");
      await expect(start).toHaveValue("09:10");
      await expect(end).toHaveValue("17:15");
    });

    for (const { what, fault } of [
      { what: "the server refuses", fault: { match: "createUserDispatch", status: 500 } },
      { what: "there is no line", fault: undefined },
      { what: "the answer gets lost", fault: { match: "createUserDispatch", lose: true } },
    ]) {
      test(`what was written arrives once when ${what}`, async ({ context, page, sandbox, sandboxPort }) => {
        const editor = await openEditor(page);
        await page.keyboard.type("Sent with patience");
        if (fault) await tell(sandboxPort, fault);
        else await context.setOffline(true);
        await editor.getByRole("button", { name: "Submit" }).click();
        await expect(page.getByText("It goes out by itself").first()).toBeVisible();
        await context.setOffline(false);
        await expect.poll(() => storedWith(sandbox, "Sent with patience").length).toBe(1);

        // The draft has gone with it. On the phone the notice lies over the round button, and stays below a mouse.
        await expect(page.getByText("It goes out by itself")).toHaveCount(0);
        await openEditor(page);
        await expect(titleOf(editor)).toHaveValue("");
        expect(storedWith(sandbox, "Sent with patience")).toHaveLength(1);
      });
    }

    test("a post waits for a file that can't be stored, until its writer takes that out", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const editor = await openEditor(page);
      await page.keyboard.type("Almost with a picture");
      await tell(sandboxPort, { match: "/storage/", status: 403, times: 100 });
      await attach(page, editor, "Attach from library", [photo("lost.png")]);
      await expect(editor.getByText("lost.png could not be uploaded.")).toBeVisible();
      await editor.getByRole("button", { name: "Submit" }).click();
      const card = page.getByRole("article").filter({ hasText: "Almost with a picture" });
      await expect(card.getByText("lost.png could not be uploaded.")).toBeVisible();
      await card.getByRole("button", { name: "Edit" }).click();
      await editor.getByRole("button", { name: "Remove attachment" }).click();
      await editor.getByRole("button", { name: "Submit" }).click();
      await expect.poll(() => storedWith(sandbox, "Almost with a picture").length).toBe(1);
      const [dispatch] = storedWith(sandbox, "Almost with a picture");
      expect(dispatch!.attachments).toEqual([]);
      expect(dispatch!.blocks).not.toContain("attachment");
    });

    test("five taps on Submit send one dispatch", async ({ page, sandbox, sandboxPort }) => {
      const editor = await openEditor(page);
      await page.keyboard.type("Only once");
      await tell(sandboxPort, { match: "createUserDispatch", delay: 500 });
      await editor.getByRole("button", { name: "Submit" }).evaluate((element: HTMLElement) => {
        for (let tap = 0; tap < 5; tap += 1) element.click();
      });
      await expect(editor).toBeHidden();
      await expect.poll(() => storedWith(sandbox, "Only once").length).toBe(1);
      await expect(page.getByRole("article").filter({ hasText: "Only once" })).toHaveCount(1);
    });

    test("a post goes to all whose names are ticked one below the other", async ({ page, sandbox }) => {
      const editor = await openEditor(page);
      await page.keyboard.type("For the family");
      await editor.getByRole("button", { name: "Options" }).click();
      await page.getByRole("button", { name: "User directory" }).click();
      await editor.getByPlaceholder("Search by Name").fill("Berger");
      await expect(editor.getByRole("checkbox")).toHaveCount(3);
      const names = await editor.getByRole("checkbox").all();
      const places = await Promise.all(names.map((name) => name.boundingBox()));
      for (const place of places) await page.mouse.click(place!.x + 20, place!.y + 20);
      await editor.getByRole("button", { name: "Submit" }).click();
      await expect.poll(() => storedWith(sandbox, "For the family").length).toBe(3);
    });

    test("a half-written entry outlives the back key and a reload, until it is given up", async ({
      page,
      sandbox,
    }) => {
      await page.goto(path("/about"));
      await openStream(page, sandbox);
      const editor = await openEditor(page, "Log a meal");
      await editor.getByRole("textbox", { name: "What was on the plate?" }).fill("Half an apple");
      await editor.getByRole("textbox", { name: "Say something..." }).fill("To be continued");
      await page.goBack();
      await expect(editor).toBeHidden();
      await page.goForward();
      await openEditor(page, "Log a meal");
      await expect(editor.getByRole("textbox", { name: "Say something..." })).toHaveValue("To be continued");
      await page.reload();
      await openEditor(page, "Log a meal");
      await expect(editor.getByText("Draft ·")).toBeVisible();
      await expect(editor.getByRole("textbox", { name: "What was on the plate?" })).toHaveValue(
        "Half an apple",
      );

      await editor.getByRole("button", { name: "Close" }).click();
      await editor.getByRole("button", { name: "Keep editing" }).click();
      await expect(editor.getByText("To be continued")).toBeVisible();
      await editor.getByRole("button", { name: "Close" }).click();
      await editor.getByRole("button", { name: "Close" }).click();
      await expect(editor).toBeHidden();
      await openEditor(page, "Log a meal");
      await expect(editor.getByRole("textbox", { name: "What was on the plate?" })).toHaveValue("");
    });
  });
}
