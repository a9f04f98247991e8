/*
 * Taps on the parts of stored text and checks which handler each tap reaches, with
 * NativeBridge.openUrl replaced by a spy that opens nothing. The first test puts the view inside a
 * clickable card, the second shows sanitized HTML through InnerHtml alone.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { NativeBridge } from "../../core/device/NativeBridge";
import { renderWithTexts } from "../../locales/renderWithTexts";
// Loaded on first use otherwise, which takes longer than the test waits.
import "../media/LightBox";
import InnerHtml from "./InnerHtml";
import RichTextView from "./RichTextView";
import { sanitizeInline } from "./sanitize";

test("a card opens on taps beside the links and pictures of its text only", async () => {
  const openCard = vi.fn();
  const openWiki = vi.fn();
  const openUrl = vi.spyOn(NativeBridge, "openUrl").mockImplementation(() => {});
  renderWithTexts(
    // biome-ignore lint/a11y: stands for any card
    <div onClick={openCard}>
      <RichTextView
        linkify
        zoomImages
        openWiki={openWiki}
        text="Read https://x.yz/page or wiki:First steps|a1 ![Map](https://x.yz/map.png) today"
      />
    </div>,
  );
  fireEvent.click(screen.getByText("https://x.yz/page"));
  expect(openUrl).toHaveBeenCalledWith("https://x.yz/page");
  fireEvent.click(screen.getByText("First steps"));
  expect(openWiki).toHaveBeenCalledWith("a1");
  fireEvent.click(screen.getByAltText("Map"));
  // The light box loads when it is first needed, so its button has to be awaited. The view renders
  // it inside the card, so closing it could reach the card's handler as well.
  fireEvent.click(await screen.findByRole("button", { name: "Close" }));
  expect(openCard).not.toHaveBeenCalled();
  // Plain words are the one place whose tap belongs to the card.
  fireEvent.click(screen.getByText(/today/));
  expect(openCard).toHaveBeenCalledTimes(1);
});

test("a link in any stored text opens outside the client", () => {
  const openUrl = vi.spyOn(NativeBridge, "openUrl").mockImplementation(() => {});
  renderWithTexts(<InnerHtml html={sanitizeInline('Read <a href="https://x.yz/motto">this</a>')} />);
  // fireEvent gives false when a handler called preventDefault, so the page itself doesn't follow
  // the link.
  expect(fireEvent.click(screen.getByText("this"))).toBe(false);
  expect(openUrl).toHaveBeenLastCalledWith("https://x.yz/motto");
});
