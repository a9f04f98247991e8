import type { Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { button, clients, signIn } from "./people";
import { expect, test } from "./platform";

const ring = (page: Page, name: RegExp) => page.getByRole("button", { name });

for (const { client, home, size, path } of clients) {
  test.describe(`guided tasks on the ${client}`, () => {
    test.use({ viewport: size, hasTouch: client === "phone" });

    async function openTask(page: Page, sandbox: Sandbox, port: number, task: string, tracker: string) {
      const org = sandbox.platform.orgs.find(({ records }) =>
        records.swimlanes.some(({ name }) => name === "Recipes"),
      )!;
      const idOf = (records: { id: string; handle?: string | null }[], handle: string) =>
        records.find((record) => record.handle === handle)!.id;
      const content = idOf(org.records.layouts, "guided");
      const day = new Date().toISOString().slice(0, 10);
      await page.clock.install();
      await page.goto(home);
      await signIn(page, port, "member@demo.test");
      const segments = [content, day, "~", idOf(org.records.trackers, tracker), task, "new"];
      await page.goto(path(`/${org.id}/content/${segments.join("/")}`));
      const stored = () =>
        org.dispatches.between(undefined, undefined).filter(({ data }) => `${data}`.includes(`"${content}"`));
      return { content, stored };
    }

    async function record(page: Page) {
      const editor = page.getByRole("dialog", { name: "Write" });
      await editor.getByRole("button", { name: "Submit" }).click();
      await expect(editor).toBeHidden();
    }

    test("a workout runs to its entry, and goes on at the same set after a reload", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { content, stored } = await openTask(page, sandbox, sandboxPort, "workout", "training");
      await button(page, "START").click();
      await button(page, "NEXT").click();

      const exercises = async () => {
        await ring(page, /^Set 2/).click();
        await page.getByRole("button", { name: /^Plank/ }).click();
        await ring(page, /^Prep time/).click();
        await page.clock.fastForward(4500);
        await expect(ring(page, /^Set 1.*Pause/)).toBeVisible();
        await page.clock.fastForward(21_000);
        await ring(page, /^Set 1 \/ L/).click();
        await ring(page, /^Set 1 \/ R/).click();
      };
      await ring(page, /^Set 1/).click();
      await expect(ring(page, /^Rest/)).toBeVisible();
      await page.reload();
      await button(page, "RESUME").click();
      await expect(ring(page, /^Rest/)).toBeVisible();
      await page.clock.fastForward(21_000);
      await exercises();

      await expect(page.getByRole("heading", { name: "Cycle 1 complete" })).toBeVisible();
      await page.clock.fastForward(31_000);
      await ring(page, /^Set 1/).click();
      await page.clock.fastForward(21_000);
      await exercises();
      await button(page, "NEXT").click();
      await button(page, "NEXT").click();

      await record(page);
      const [entry, ...others] = stored();
      expect(others).toEqual([]);
      expect(JSON.parse(entry!.data!)).toMatchObject({
        contentId: content,
        contentSchema: "exercise-list",
        contentHandle: "workout",
        contentStep: 10,
        contentTitle: "Strong in ten minutes",
      });
    });

    test("a meditation keeps its time over a reload and while nobody looks", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { stored } = await openTask(page, sandbox, sandboxPort, "calm", "pause");
      await button(page, "START").click();
      await ring(page, /Tap to start/).click();
      await page.clock.fastForward(5 * 60_000);
      await expect(ring(page, /^05:0\d/)).toBeVisible();
      await page.reload();
      await button(page, "RESUME").click();
      await ring(page, /^05:\d\d.*Tap to start/).click();
      await expect(button(page, "I have completed")).toBeDisabled();
      await page.clock.fastForward(5 * 60_000);
      await button(page, "I have completed").click();
      await record(page);
      expect(stored()).toHaveLength(1);
    });

    test("a timed task goes on in its round after a reload, and leaves exactly its values", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { content, stored } = await openTask(page, sandbox, sandboxPort, "breathe", "pause");
      await ring(page, /^Total time/).click();
      await page.clock.fastForward(33_000);
      await expect(ring(page, /ROUND 1 OF 2$/)).toBeVisible();
      await page.reload();
      await ring(page, /00:[23]\d.*TAP TO START$/).click();
      await page.clock.fastForward(32_000);
      await expect(ring(page, /^Rest time/)).toBeVisible();
      await page.clock.fastForward(70_000);
      await ring(page, /CLICK TO FINISH$/).click();
      await record(page);
      expect(stored().map(({ data }) => JSON.parse(data!))).toEqual([
        {
          contentId: content,
          contentSchema: "timed-task",
          contentHandle: "breathe",
          contentStep: 1,
          contentTracker: expect.any(String),
          contentTitle: "Box breathing",
          seconds: 0,
        },
      ]);
    });

    test("a lesson is written down once, also when it was left in between", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { stored } = await openTask(page, sandbox, sandboxPort, "read", "lesson");
      await button(page, "START").click();
      await expect(button(page, "I read it")).toBeVisible();
      await page.reload();
      await button(page, "START").click();
      await button(page, "I read it").click();
      await record(page);
      expect(stored().map(({ data }) => JSON.parse(data!).contentStep)).toEqual([2]);
    });

    test("a story goes on by itself, waits for an answer and ends with an entry", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      await page.clock.install();
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      const org = sandbox.platform.orgs.find(({ name }) => name === "Willow Health Coaching")!;
      await page.goto(path(`/${org.id}/assistants`));
      await page.getByRole("link", { name: /^A quick check-in/ }).click();
      const question = page.getByText("Take a breath before you answer.");
      await expect(page.getByText("How are you today?")).toBeVisible();
      await expect(question).toBeHidden();
      await page.clock.fastForward(2100);
      await expect(question).toBeVisible();
      await page.clock.fastForward(60_000);
      await button(page, "Done").click();
      await button(page, "Write").click();
      await expect(page.getByRole("dialog", { name: "Write" }).getByText("Mood").first()).toBeVisible();
    });
  });
}
