import { idOf, xorIds } from "../sandbox/ids";
import { openConsole, startAdmin } from "./console";
import { button } from "./people";
import { expect, tell, test, waitForLists } from "./platform";

test.use({ actionTimeout: 30_000 });

test("the dashboard counts what people write, and says what it couldn't find out", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "dashboard");
  const written = async () => {
    const counts = await page.getByRole("table").first().getByRole("cell").allInnerTexts();
    return counts.reduce((total, count) => total + Number(count), 0);
  };
  await expect(page.getByRole("row", { name: /^Direct/ })).toHaveCount(2);
  const before = await written();
  const [, org] = new URL(page.url()).pathname.split("/");
  await page.goto(`/${org}/chat/${xorIds(idOf("admin@demo.test"), idOf("member@demo.test"))}`);
  await page.getByRole("textbox", { name: "Message..." }).fill("See you at the lake");
  const sent = page.waitForResponse((answer) => answer.url().includes("/channel?token="));
  await button(page, "Send").click();
  await (await sent).finished();
  await waitForLists();

  await tell(sandboxPort, { match: '"entity":"chat"', status: 500 });
  await openConsole(page, "dashboard");
  await expect(page.getByRole("alert")).toContainText("There was a problem loading the content.");
  await expect(page.getByRole("row", { name: /^Workout/ })).toBeVisible();
  await expect.poll(written).toBe(before + 1);
});
