import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { PlatformTarget } from "../../../core/support/platform/nativeShell";
import { Platform } from "../../../core/support/platform/Platform";
import { openForm } from "../../../ui/forms/formHarness";
import { WorkflowStepForm } from "./WorkflowStepForm";

test("a new automatic behaviour is moved by whoever opens the entry; a stored one stays as it is", async () => {
  Platform.initialize(PlatformTarget.Web);
  const form = WorkflowStepForm.filter(({ path }) => path === "step.behaviors");
  const stored = { behavior: "automatic", target: "read" };
  const { user, document } = openForm(form, { step: { behaviors: [stored] } });
  await user.click(await screen.findByRole("button", { name: "+ Add new behavior" }));
  await user.click((await screen.findAllByRole("combobox", { name: /behavior/i })).at(-1)!);
  await user.click(await screen.findByRole("option", { name: "Moves on when it is opened" }));
  expect(document().step).toEqual({ behaviors: [stored, { behavior: "automatic", fields: "open" }] });
});
