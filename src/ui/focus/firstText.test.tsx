/*
 * Checks against a real MUI skeleton that firstText finds nothing while a placeholder stands
 * before the textarea, and finds the input once a rerender has put it there.
 */
import { Skeleton } from "@mui/material";
import { render } from "@testing-library/react";
import { expect, test } from "vitest";
import { firstText } from "./firstText";

test("people go on in the first text, and not in the next one while that is still loading", () => {
  const form = (isLoading: boolean) => (
    <form>
      {isLoading ? <Skeleton /> : <input />}
      <textarea />
    </form>
  );
  const { container, rerender } = render(form(true));
  expect(firstText(container)).toBeUndefined();
  rerender(form(false));
  expect(firstText(container)).toBe(container.querySelector("input"));
});
