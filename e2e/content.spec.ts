import type { Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { button, clients, followMenu, lookElsewhere, signIn, tap } from "./people";
import { expect, memberOrg, tell, test } from "./platform";

const ring = (page: Page, name: RegExp) => page.getByRole("button", { name });

/** Each way in which a task can run: how it is played, and what its entry says. */
const tasks: {
  task: string;
  tracker: string;
  play: (page: Page) => Promise<unknown>;
  values: Record<string, unknown>;
}[] = [
  {
    task: "workout",
    tracker: "training",
    play: (page) => button(page, "I did it").click(),
    values: {
      contentSchema: "exercise-list",
      contentStep: 10,
      contentTitle: "Strong in ten minutes",
      seconds: 0,
    },
  },
  {
    task: "pick",
    tracker: "training",
    play: async (page) => {
      const lunges = page.getByText("A long step forward, one side after the other.");
      await page.getByRole("group", { name: "Exercises" }).press("ArrowLeft");
      await expect(lunges).toBeVisible();
      await button(page, "Use timer").click();
      await tap(button(page, "Back"));
      await expect(lunges).toBeVisible();
      await button(page, "Use timer").click();
      await page.clock.fastForward(60_000);
      for (const phase of [/^Set 1 \/ L/, /^Set 1 \/ R/, /^Set 2 \/ L/, /^Set 2 \/ R/]) {
        await expect(ring(page, phase)).toBeVisible();
        await tap(button(page, "Next"));
      }
    },
    values: {
      contentSchema: "exercise-chooser",
      contentStep: 2,
      contentTitle: "One exercise",
      selected: "lunges",
      seconds: 60,
    },
  },
  {
    task: "pick",
    tracker: "training",
    play: (page) => button(page, "I did it").click(),
    values: {
      contentSchema: "exercise-chooser",
      contentStep: 2,
      contentTitle: "One exercise",
      selected: "squats",
      seconds: 0,
    },
  },
  {
    task: "choose",
    tracker: "training",
    play: async (page) => {
      await button(page, "Next").click();
      await tap(button(page, "Back"));
      await button(page, "Next").click();
      await button(page, "START").click();
      await page.clock.fastForward(60_000);
      await tap(ring(page, /^Set 1 \/ L/));
      await tap(ring(page, /^Set 1 \/ R/));
    },
    values: {
      contentSchema: "exercise-selected",
      contentStep: 2,
      contentTitle: "Gentle workout: slow start",
      seconds: 60,
    },
  },
  {
    task: "calm",
    tracker: "pause",
    play: async (page) => {
      await button(page, "START").click();
      await page.clock.fastForward(120_000);
      await button(page, "I completed already").click();
    },
    values: { contentSchema: "meditation", contentStep: 2, contentTitle: "Ten quiet minutes", seconds: 120 },
  },
  {
    task: "breathe",
    tracker: "pause",
    play: (page) => button(page, "I already completed").click(),
    values: { contentSchema: "timed-task", contentStep: 1, contentTitle: "Box breathing", seconds: 0 },
  },
  {
    task: "read",
    tracker: "lesson",
    play: async (page) => {
      await button(page, "START").click();
      await button(page, "I read it").click();
    },
    values: { contentSchema: "lesson", contentStep: 2, contentTitle: "Why small steps last", seconds: 0 },
  },
  {
    task: "note",
    tracker: "lesson",
    play: (page) => button(page, "I will").click(),
    values: { contentSchema: "message", contentStep: 1, contentTitle: "A word for today", seconds: 0 },
  },
  {
    task: "outside",
    tracker: "pause",
    play: async () => {},
    values: {
      contentSchema: "direct",
      contentStep: 0,
      contentTitle: "Ten minutes outside",
      seconds: 0,
      minutes: 10,
    },
  },
];

/** Waits for what the client fetches ahead. The browser's own word for it counts only while a page loads. */
async function untilQuiet(page: Page) {
  let latest = Date.now();
  for (const event of ["request", "requestfinished"] as const) {
    page.on(event as "request", () => {
      latest = Date.now();
    });
  }
  await expect.poll(() => Date.now() - latest).toBeGreaterThan(3000);
}

const kindOf = ({ tracker }: { tracker: string }) => (tracker === "training" ? "workout" : "quiet task");

for (const { client, home, size, path } of clients) {
  test.describe(`guided tasks on the ${client}`, () => {
    test.use({ viewport: size, hasTouch: client === "phone", inShell: client === "phone" });

    async function signInForTasks(page: Page, sandbox: Sandbox, port: number) {
      const org = memberOrg(sandbox);
      const idOf = (records: { id: string; handle?: string | null }[], handle: string) =>
        records.find((record) => record.handle === handle)!.id;
      const content = idOf(org.records.layouts, "guided");
      const day = new Date().toLocaleDateString("en-CA");
      await page.clock.install();
      await page.goto(home);
      await signIn(page, port, "member@demo.test");
      return {
        content,
        day,
        trackerId: (handle: string) => idOf(org.records.trackers, handle),
        open: (task: string, tracker: string, program = "~") => {
          const segments = [content, day, program, idOf(org.records.trackers, tracker), task, "new"];
          // As a link does: loading the client anew takes longer than most tasks.
          return page.evaluate(
            (address) => {
              history.pushState(null, "", address);
              dispatchEvent(new PopStateEvent("popstate"));
            },
            path(`/${org.id}/content/${segments.join("/")}`),
          );
        },
        stored: () =>
          org.dispatches
            .between(undefined, undefined)
            .filter(({ data }) => `${data}`.includes(`"${content}"`)),
      };
    }

    async function openTask(page: Page, sandbox: Sandbox, port: number, task: string, tracker: string) {
      const { open, ...tasks } = await signInForTasks(page, sandbox, port);
      await open(task, tracker);
      return tasks;
    }

    async function record(page: Page) {
      const editor = page.getByRole("dialog", { name: "Write" });
      await editor.getByRole("button", { name: "Submit" }).click();
      await expect(editor).toBeHidden();
      await expect(page).not.toHaveURL(/\/(content|start)\b/);
    }

    for (const kind of ["workout", "quiet task"]) {
      test(`each kind of ${kind} leaves exactly its values, also when the client is loaded again before they are sent`, async ({
        page,
        sandbox,
        sandboxPort,
      }) => {
        const { content, day, trackerId, open, stored } = await signInForTasks(page, sandbox, sandboxPort);
        const known = new Set<string>();
        for (const { task, tracker, play, values } of tasks.filter((each) => kindOf(each) === kind)) {
          await test.step(`${task} (${values.contentSchema})`, async () => {
            await open(task, tracker, "my-program");
            await play(page);
            const memo = page.getByRole("dialog", { name: "Write" }).getByRole("textbox");
            await memo.fill(`After ${task}`);
            await page.clock.fastForward(1000);
            await page.reload();
            await expect(memo).toHaveText(`After ${task}`);
            await record(page);

            const added = () => stored().filter(({ id }) => !known.has(id));
            await expect.poll(added).toHaveLength(1);
            const [entry] = added();
            known.add(entry!.id);
            const { seconds, ...data } = JSON.parse(entry!.data!);
            expect(entry).toMatchObject({ when: day, trackerId: trackerId(tracker) });
            // What the browser takes for the clicks doesn't count.
            expect({ ...data, seconds: Math.floor(seconds / 60) * 60 }).toEqual({
              contentId: content,
              contentHandle: task,
              contentTracker: trackerId(tracker),
              contentProgram: "my-program",
              ...values,
            });
          });
        }
      });
    }

    test("a task of a program's day that is done without a line is stored once, though the first answer gets lost", async ({
      context,
      page,
      sandbox,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "My days");
      await page
        .locator(".program-card")
        .filter({ hasText: /DAY\s*10(?!\d)/ })
        .click();
      await page.getByRole("button", { name: "Strong in ten minutes" }).click();
      await expect(button(page, "START")).toBeVisible();
      await untilQuiet(page);

      await context.setOffline(true);
      await button(page, "I did it").click();
      await page.getByRole("dialog", { name: "Write" }).getByRole("textbox").fill("In the cellar");
      await record(page);
      await expect(page.getByRole("dialog").filter({ hasText: "Day 10" })).toBeVisible();
      const stored = () =>
        sandbox.platform.orgs
          .flatMap((org) => org.dispatches.between(undefined, undefined))
          .filter(({ blocks }) => blocks?.includes("In the cellar")).length;
      expect(stored()).toBe(0);

      await tell(sandboxPort, { match: "createUserDispatch", lose: true });
      const asked = page.waitForRequest((request) => request.postData()?.includes("given batch") ?? false);
      await context.setOffline(false);
      await asked;
      await expect.poll(stored).toBe(1);
    });

    test("a workout runs to its entry, and goes on at the same set after a reload", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { content, stored } = await openTask(page, sandbox, sandboxPort, "workout", "training");
      await button(page, "START").click();
      await tap(button(page, "NEXT"));

      const comeBack = async () => {
        await page.reload();
        await button(page, "RESUME").click();
      };
      const exercises = async (isInterrupted = false) => {
        await tap(ring(page, /^Set 2/));
        if (isInterrupted) {
          await page.getByRole("button", { name: /^Push-ups/ }).click();
          await expect(ring(page, /^Set 1/)).toBeVisible();
          await tap(button(page, "Back"));
        }
        await page.getByRole("button", { name: /^Plank/ }).click();
        if (isInterrupted) await comeBack();
        await tap(ring(page, /^Prep time/));
        await page.clock.fastForward(4500);
        await expect(ring(page, /^Set 1.*Pause/)).toBeVisible();
        if (isInterrupted) {
          await page.clock.fastForward(10_000);
          await comeBack();
          await tap(ring(page, /^Set 1.*00:1\d.*Tap to start/));
        }
        await page.clock.fastForward(isInterrupted ? 11_000 : 21_000);
        await tap(ring(page, /^Set 1 \/ L/));
        await tap(ring(page, /^Set 1 \/ R/));
      };
      await tap(ring(page, /^Set 1/));
      await expect(ring(page, /^Rest/)).toBeVisible();
      await comeBack();
      await expect(ring(page, /^Rest/)).toBeVisible();
      await page.clock.fastForward(21_000);
      await exercises(true);

      await expect(page.getByRole("heading", { name: "Cycle 1 complete" })).toBeVisible();
      await page.clock.fastForward(31_000);
      await tap(ring(page, /^Set 1/));
      await page.clock.fastForward(21_000);
      await exercises();
      await tap(button(page, "NEXT"));
      // The second side's turn.
      await expect(button(page, "Calf stretch 30 SECS R")).toBeVisible();
      await tap(button(page, "NEXT"));

      await record(page);
      await expect.poll(stored).toHaveLength(1);
      const [entry] = stored();
      expect(JSON.parse(entry!.data!)).toMatchObject({
        contentId: content,
        contentSchema: "exercise-list",
        contentHandle: "workout",
        contentStep: 10,
        contentTitle: "Strong in ten minutes",
      });
    });

    test("a workout that was chosen goes on by itself after a look at another app", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      await openTask(page, sandbox, sandboxPort, "choose", "training");
      // Only now the browser knows it as a place of its own.
      await page.reload();
      await page.getByRole("tab", { name: "Lively" }).click();
      await lookElsewhere(page);
      await button(page, "Next").click();
      await button(page, "START").click();
      await tap(ring(page, /^Set 1/));
      await page.clock.fastForward(10_000);
      await expect(ring(page, /^Rest.*00:1\d/)).toBeVisible();
      await lookElsewhere(page);
      await expect(ring(page, /^Rest.*00:1\d.*Pause/)).toBeVisible();
      await page.clock.fastForward(10_000);
      await expect(ring(page, /^Set 2/)).toBeVisible();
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
      await expect.poll(stored).toHaveLength(1);
    });

    test("a timed task goes on in its round after a reload, and leaves exactly its values", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { content, stored } = await openTask(page, sandbox, sandboxPort, "breathe", "pause");
      await ring(page, /^Total time/).click();
      await page.clock.fastForward(33_000);
      await expect(ring(page, /Round 1 of 2$/)).toBeVisible();
      await page.reload();
      await ring(page, /00:[23]\d.*Tap to start$/).click();
      await page.clock.fastForward(32_000);
      await expect(ring(page, /^Rest time/)).toBeVisible();
      await page.clock.fastForward(70_000);
      await ring(page, /CLICK TO FINISH$/).click();
      await record(page);
      await expect
        .poll(() => stored().map(({ data }) => JSON.parse(data!)))
        .toEqual([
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
      await expect.poll(() => stored().map(({ data }) => JSON.parse(data!).contentStep)).toEqual([2]);
    });

    test("a story goes on by itself, waits for an answer and ends with an entry, also without a line", async ({
      context,
      page,
      sandbox,
      sandboxPort,
    }) => {
      await page.clock.install();
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      const org = memberOrg(sandbox);
      await page.goto(path(`/${org.id}/assistants`));
      await page.getByRole("link", { name: /^A quick check-in/ }).click();
      const question = page.getByText("Take a breath before you answer.");
      await expect(page.getByText("How are you today?")).toBeVisible();
      await expect(question).toBeHidden();
      await page.clock.fastForward(2100);
      await expect(question).toBeVisible();
      await button(page, "Done").click();
      await expect(button(page, "Write")).toBeVisible();
      await lookElsewhere(page);
      await expect(button(page, "Write")).toBeVisible();
      // The form is fetched ahead; a minute that passes at once would end its requests.
      await untilQuiet(page);
      await page.clock.fastForward(60_000);
      await context.setOffline(true);
      await button(page, "Write").click();
      const editor = page.getByRole("dialog", { name: "Write" });
      await editor.getByRole("textbox", { name: "Anything on your mind?" }).fill("Better already");
      await record(page);
      await expect(page.getByRole("heading", { name: "Available tests" })).toBeVisible();
      await context.setOffline(false);
      const written = () =>
        org.dispatches.between(undefined, undefined).filter(({ data }) => data?.includes("Better already"));
      await expect
        .poll(written)
        .toMatchObject([{ trackerId: org.records.trackers.find(({ handle }) => handle === "mood")!.id }]);
    });
  });
}
