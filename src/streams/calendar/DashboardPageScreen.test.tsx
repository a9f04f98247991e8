import { act } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { Platform } from "../../core/support/platform/Platform";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { LayoutPageProps } from "../../pages/LayoutPageProps";
import DashboardPageScreen from "./DashboardPageScreen";

let page: LayoutPageProps;
let counted: (string | null | undefined)[];
vi.mock("../../ui/embedded", () => ({
  LayoutPage(props: LayoutPageProps) {
    page = props;
    return null;
  },
}));
vi.mock("./DispatchDayStrip", () => ({
  default({ dispatches }: { dispatches: Dispatch[] }) {
    counted = dispatches.map(({ id }) => id);
    return null;
  },
}));

test("an entry that gets its id from the server, or comes from two sources, counts once", () => {
  Platform.initialize("mobile");
  renderWithTexts(
    <MemoryRouter>
      <DashboardPageScreen id="p1" />
    </MemoryRouter>,
  );
  const answer = (source: string, ...ids: string[]) =>
    act(() =>
      page.onData!(
        ids.map((id) => Dispatch.fromTransport<Dispatch>({ id })),
        { id: source } as never,
        { date: "2026-03-10" },
      ),
    );
  answer("meals", "waiting", "d1");
  answer("all", "d1");
  answer("meals", "d2", "d1");
  expect(counted).toEqual(["d2", "d1"]);
});
