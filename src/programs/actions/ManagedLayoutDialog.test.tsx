import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { LayoutCallbackName } from "../../pages/cells/CellProps";
import type { LayoutPageProps } from "../../pages/LayoutPageProps";
import ManagedLayoutDialog from "./ManagedLayoutDialog";

let page: LayoutPageProps = {};
vi.mock("../../pages/LayoutPage", () => ({
  default(props: LayoutPageProps) {
    page = props;
    return null;
  },
}));

test("the cells of a form close it, but no longer once somebody has left it", () => {
  const close = vi.fn();
  const { unmount } = renderWithTexts(<ManagedLayoutDialog open opts={{ id: "form" }} close={close} />);
  page.callback?.(LayoutCallbackName.Actions, "saved");
  expect(close).toHaveBeenCalledTimes(0);
  page.callback?.(LayoutCallbackName.Actions, "close");
  expect(close).toHaveBeenCalledTimes(1);
  unmount();
  page.callback?.(LayoutCallbackName.Actions, "close");
  expect(close).toHaveBeenCalledTimes(1);
});
