import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import LightBox from "./LightBox";

test("an enlarged picture has the browser's menu, which can save it, and not that of its message", () => {
  const openMenu = vi.fn();
  renderWithTexts(
    // biome-ignore lint/a11y/noStaticElementInteractions: stands for a message
    <div onContextMenu={openMenu} onTouchStart={openMenu}>
      <LightBox src="lake.webp" alt="A lake" onClose={() => {}} />
    </div>,
  );
  const picture = screen.getByRole("img", { name: "A lake" });
  fireEvent.contextMenu(picture);
  fireEvent.touchStart(picture);
  expect(openMenu).not.toHaveBeenCalled();
});
