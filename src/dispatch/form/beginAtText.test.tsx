import { Skeleton, ToggleButton } from "@mui/material";
import { render, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { beginAtText } from "./beginAtText";

test("an entry begins at its first amount once that is there, past the unit and before the next text", async () => {
  const form = (isLoading: boolean) => (
    <form ref={beginAtText}>
      {isLoading ? (
        <Skeleton />
      ) : (
        <>
          <ToggleButton value="kg">kg</ToggleButton>
          <input inputMode="decimal" />
        </>
      )}
      <textarea />
    </form>
  );
  const { container, rerender } = render(form(true));
  expect(document.activeElement).toBe(document.body);
  rerender(form(false));
  await waitFor(() => expect(document.activeElement).toBe(container.querySelector("input")));
});
