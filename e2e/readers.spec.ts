import { startBeside } from "./console";
import { button, signIn } from "./people";
import { expect, memberOrg, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

test("a private entry whose page reloads before its form has come stays private", async ({
  browser,
  page,
  sandbox,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  const org = memberOrg(sandbox);
  const stream = `/${org.id}/stream/all`;
  const editor = page.getByRole("dialog", { name: "Write" });
  const title = editor.getByRole("textbox", { name: "Title..." });
  const submit = editor.getByRole("button", { name: "Submit" });
  const begin = async () => {
    await page.goto(stream);
    await button(page, "New").click();
    await page.getByRole("menuitem", { name: "New post" }).click();
  };

  await begin();
  await title.fill("Good morning everybody");
  await expect(editor.getByText(/Everybody in .* can read this/)).toBeVisible();
  await submit.click();
  await expect(editor).toBeHidden();

  await begin();
  await title.fill("Dear diary");
  await tell(sandboxPort, { match: "query tracker(", delay: 3000, times: 2 });
  await editor.getByRole("button", { name: "Options" }).click();
  const options = page.getByRole("dialog", { name: "Options" });
  await options.getByRole("button", { name: "Weigh-in" }).click();
  await options.getByRole("button", { name: "Close" }).click();
  await page.reload();
  await begin();
  // Nobody knows yet who may read it.
  await expect(submit).toBeDisabled();
  await expect(editor.getByText("can read this")).toBeHidden();
  await expect(editor.getByText("Only you, your coaches and the admins can read this.")).toBeVisible();
  await submit.click();
  const stored = () =>
    org.dispatches.between(undefined, undefined).filter(({ body }) => body?.includes("Dear diary"));
  await expect.poll(stored).toMatchObject([{ security: "private" }]);

  const other = await startBeside(browser, sandboxPort, "emeka.okafor@example.org");
  await other.goto(stream);
  await expect(other.getByText("Good morning everybody").first()).toBeVisible();
  await expect(other.getByText("Dear diary")).toHaveCount(0);
});
