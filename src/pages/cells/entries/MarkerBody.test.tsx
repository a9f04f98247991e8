import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import MarkerBody from "./MarkerBody";

test("a tap on the day's picture is one on the marker, which has its letter until the picture is there", async () => {
  const picture = { id: "a", contentType: "image/png", fileName: "a.png", url: "https://files.test/a.png" };
  fakePlatform({ attachment: { attachment: picture } });
  const tap = vi.fn();
  const cell = { tile: "marker", title: "Lunch", marker: { mark: "L", interactive: false } };
  const day = { id: "d1", image: "a" };
  renderWithTexts(<MarkerBody cell={cell} rows={[]} day={day} isFuture={false} onClick={tap} />);
  const marker = screen.getByRole("button", { name: "Lunch" });
  expect(marker.textContent).toBe("L");
  await waitFor(() => expect(marker.querySelector("img")).toBeTruthy());
  fireEvent.click(marker.querySelector("img")!);
  expect(tap).toHaveBeenCalledOnce();
});
