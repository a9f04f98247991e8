import { screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../../people/users/fakeUsers";
import FeedUserStrip from "./FeedUserStrip";

test("whoever comes back goes on at the face where they left", async () => {
  fakeSession();
  fakePlatform({ users: fakeUsers([{ id: "a0000001", name: "Ann" }]) });
  const open = async () => {
    const { unmount } = renderWithTexts(
      <MemoryRouter>
        <FeedUserStrip query="my clients" />
      </MemoryRouter>,
    );
    await screen.findByRole("listitem");
    return { strip: screen.getByRole("list"), unmount };
  };
  const { strip, unmount } = await open();
  expect(strip.scrollLeft).toBe(0);
  strip.scrollLeft = 300;
  unmount();
  expect((await open()).strip.scrollLeft).toBe(300);
});
