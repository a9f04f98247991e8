import { createHash, randomBytes } from "node:crypto";
import { button, signIn } from "./people";
import { expect, tell, test } from "./platform";

const digest = (bytes: Buffer) => createHash("sha256").update(bytes).digest("hex");

test.use({ viewport: { width: 390, height: 844 } });

test("a large file arrives as it was chosen, though two of its parts fail and the phone's clock is an hour ahead", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  await page.clock.install({ time: Date.now() + 60 * 60_000 });
  await page.goto("/phone/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.goto("/phone/#/test");
  await tell(sandboxPort, { match: "partNumber=1", status: 500 });
  await tell(sandboxPort, { match: "partNumber=3", drop: true });

  const content = randomBytes(13 * 1024 * 1024);
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Choose files").click();
  await (await chooser).setFiles({ name: "Morning run.mov", mimeType: "video/quicktime", buffer: content });
  await button(page, "Upload").click();
  await expect(page.getByRole("status").filter({ hasText: "Uploading one file" })).toBeVisible();

  const stored = () => [...sandbox.platform.files].find(([path]) => path.endsWith("/Morning-run.mov"))?.[1];
  await expect.poll(() => stored() && digest(stored()!.content), { timeout: 30_000 }).toBe(digest(content));
  await expect(page.getByRole("progressbar", { name: "Uploading" })).toBeHidden();
});
