import type { Locator, Page } from "@playwright/test";
import { button, clients, signIn } from "./people";
import { expect, test } from "./platform";

type Entry = {
  tracker: string;
  fill: (form: Locator, page: Page) => Promise<void>;
  values: Record<string, unknown>;
};

const entries: Entry[] = [
  {
    tracker: "Mood check-in",
    async fill(form) {
      await form.getByRole("slider", { name: "How do you feel?" }).press("End");
      await form.getByRole("button", { name: "Calm" }).click();
      await form.getByRole("button", { name: "Proud" }).click();
      await form.getByRole("textbox", { name: "Anything on your mind?" }).fill("Rain & <b>sun</b>");
    },
    values: { mood: 5, feelings: ["calm", "proud"], note: "Rain & <b>sun</b>" },
  },
  {
    tracker: "Meal",
    async fill(form, page) {
      await form.getByRole("textbox", { name: "What was on the plate?" }).fill("Soup");
      await form.getByRole("checkbox", { name: "With vegetables" }).check();
      await form.getByRole("button", { name: "Click to choose" }).click();
      await page.getByRole("dialog").getByText("Just right").click();
    },
    values: { meal: "lunch", taste: 4, what: "Soup", vegetables: true, portion: "right" },
  },
  {
    tracker: "Workout",
    async fill(form, page) {
      await form.getByRole("combobox", { name: "Activity" }).fill("Cyc");
      await page.getByRole("option", { name: "Cycling" }).click();
      await form.getByRole("textbox", { name: "Duration" }).click();
      await page.keyboard.press("Home");
      await page.keyboard.type("0130");
      // A press on the unit is one into its box.
      await form.getByText("min", { exact: true }).click({ force: true });
      await page.keyboard.type("90");
    },
    values: { activity: { value: "cycling" }, duration: 5400, minutes: "90", effort: 5, expression: 450 },
  },
  {
    tracker: "Getting to know you",
    async fill(form) {
      await form.getByRole("radio", { name: "Sleep better" }).check();
      await form.getByRole("textbox", { name: "CM" }).fill("172");
      await form.getByRole("checkbox", { name: "I have allergies" }).check();
      await form.getByRole("textbox", { name: "Which ones?" }).fill("Nuts");
      await form.getByRole("textbox", { name: "Where do you live?" }).fill("Kalmar");
    },
    values: { goal: "Sleep better", height: 172, allergies: true, which: "Nuts", town: "Kalmar" },
  },
];

for (const { client, home, size, path } of clients) {
  test.describe(`a tracker entry on the ${client}`, () => {
    test.use({ viewport: size });

    test("what a member fills in with the profile is saved and listed", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await page.goto(path("/profile"));
      await button(page, "Edit profile").click();
      const dialog = page.getByRole("dialog");
      const next = dialog.getByRole("button", { name: "Next" });
      // Contact, details, language and picture come before the org's own tracker.
      for (let step = 0; step < 4; step++) await next.click();

      await dialog.getByRole("textbox", { name: "This week is about" }).fill("Walking to work");
      await dialog.getByRole("button", { name: "Add" }).click();
      await button(page, "Walk after lunch").click();
      await dialog.getByRole("slider", { name: "Times" }).press("End");
      await dialog.getByRole("switch", { name: "Goals reached" }).check();
      await next.click();
      await expect(dialog).toBeHidden();

      await page.reload();
      await expect(page.getByText("Walking to work")).toBeVisible();
    });

    test("what was entered comes back from the platform", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await page.goto(path("/test"));
      for (const { tracker, fill, values } of entries) {
        await page.locator("#tracker").click();
        await page.getByRole("option", { name: tracker }).click();
        const form = page.locator("section").filter({ has: button(page, "Save entry") });
        await fill(form, page);
        await button(page, "Save entry").click();
        const saved = await page.getByRole("region", { name: "Saved entry" }).locator("pre").textContent();
        expect(JSON.parse(saved!)).toMatchObject(values);
      }
    });
  });
}

test.describe("on a screen to touch", () => {
  test.use({ viewport: { width: 390, height: 600 }, hasTouch: true, isMobile: true });

  test("a finger slides an answer along its line, or scrolls the page across it", async ({
    page,
    sandboxPort,
  }) => {
    await page.goto("/phone/");
    await signIn(page, sandboxPort, "member@demo.test");
    await page.goto("/phone/#/test");
    await page.locator("#tracker").click();
    await page.getByRole("option", { name: "Mood check-in" }).click();
    const form = page.locator("section").filter({ has: button(page, "Save entry") });
    const slider = form.getByRole("slider", { name: "How do you feel?" });
    const finger = await page.context().newCDPSession(page);
    async function move(aside: number, down: number) {
      const line = slider.locator("../..");
      // Waits until the page rests, and brings the line out from below the top bar.
      await line.tap({ trial: true });
      const { x, y, height } = (await line.boundingBox())!;
      for (const [type, part] of [
        ["touchStart", 0],
        ["touchMove", 0.5],
        ["touchMove", 1],
      ] as const) {
        const place = { x: x + 5 + part * aside, y: y + height / 2 + part * down };
        await finger.send("Input.dispatchTouchEvent", { type, touchPoints: [place] });
      }
      await finger.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
    }

    await slider.scrollIntoViewIfNeeded();
    const before = await page.evaluate(() => scrollY);
    await move(0, -150);
    await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(before);
    await expect(slider).toHaveValue("3");
    // As a page does that coasts, which a finger only stops.
    const coasting = await page.evaluate(() =>
      setInterval(() => document.dispatchEvent(new Event("scroll")), 10),
    );
    await move(0, 0);
    await page.evaluate((timer) => clearInterval(timer), coasting);
    await expect(slider).toHaveValue("3");
    await move(300, 0);
    await expect(slider).toHaveValue("5");
  });
});
