/** A page of 30 cells over 100,000 dispatches. Two cells read the value that the button writes. */
import { createRoot } from "react-dom/client";
import { IntlProvider } from "react-intl";
import { MemoryRouter } from "react-router";
import { themeSlot } from "../../src/core/server/themeSlot";
import { dayjs, machineFormat } from "../../src/core/support/dates/dates";
import { PlatformTarget } from "../../src/core/support/platform/nativeShell";
import { Platform } from "../../src/core/support/platform/Platform";
import { Dispatch } from "../../src/dispatch/record/Dispatch";
import { cellKinds } from "../../src/pages/cells/cellKinds";
import type { MarkupCellConfig } from "../../src/pages/cells/MarkupCellConfig";
import MarkupRows from "../../src/pages/host/MarkupRows";
import { PageState } from "../../src/pages/host/PageState";
import { PageContext } from "../../src/pages/host/usePage";
import { ThemeBuilder } from "../../src/shell/root/ThemeBuilder";

const count = 100_000;
const today = new Date();

/**
 * Spreads the entries over 28 days, today included, and over 200 members. Index 30 falls two days
 * back, to member 30, with 50 minutes.
 */
const dispatches = Array.from({ length: count }, (_, index) =>
  Dispatch.fromTransport({
    id: `entry ${index}`,
    userId: `member ${index % 200}`,
    displayName: `Member ${index % 200}`,
    trackerId: "workout",
    trackerHandle: "workout",
    when: machineFormat(dayjs(today).subtract(index % 28, "day")),
    data: JSON.stringify({ minutes: 20 + (index % 40), hours: 7 }),
  }),
);

/** Charts, tables and figures count the entries; the last two cells speak of the shared value. */
const counting = ["chart", "chartSparse", "table", "dashboard", "progress", "tasks"] as const;
/**
 * Every sample of a kind is tagged with its tile, so the cells below can be drawn from one flat
 * list.
 */
const samples = counting.flatMap((tile) => cellKinds[tile].samples.map((sample) => ({ ...sample, tile })));
/**
 * 28 counting cells, which repeat the samples when these run out, and two templates make 30. The
 * templates come last, so the bench can take the sight of "Second" as the sign that the page
 * stands.
 */
const cells: MarkupCellConfig[] = [
  ...Array.from({ length: 28 }, (_, index) => samples[index % samples.length]!),
  ...["First", "Second"].map((title) => ({ tile: "template", title, lines: [{ text: "{values.mood}" }] })),
];

/**
 * One state for all: the functions on window write to it, and the cells get it through
 * PageContext.
 */
const page = new PageState();
/**
 * 27 days back, as both ends count: with today this covers the 28 days of the dispatches.
 */
const startDate = machineFormat(dayjs(today).subtract(27, "day"));

// The bench calls these by name from outside. The data come by a call and not with the first
// render, so that their cost can be measured apart from that of loading the page.
Object.assign(window, {
  bringData: () =>
    page.setData("entries", { ls: dispatches, e: { startDate, endDate: machineFormat(today) } }),
  // Writes the value that the two templates show as {values.mood}.
  share: (value: string) => page.setShared("mood", value),
});

// Platform and theme are set up before the first render, which may already ask for them.
Platform.initialize(PlatformTarget.Web);
themeSlot.fill(ThemeBuilder);
createRoot(document.getElementById("root")!).render(
  <IntlProvider locale="en" onError={() => {}}>
    <MemoryRouter>
      <PageContext value={page}>
        <MarkupRows
          rows={[{ cols: cells }]}
          layout={{ dataSources: [{ id: "entries", query: "all users" }] }}
          date={today}
          updateShared={page.setShared.bind(page)}
        />
      </PageContext>
    </MemoryRouter>
  </IntlProvider>,
);
