import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { notices } from "../../ui/notices/notices";
import SecurityGrid from "./SecurityGrid";
import { SwimlaneSecurityBlocks } from "./securityBlocks";

const groups = [{ id: "g", name: "Runners" }];

const taken = [
  () =>
    Response.json({ data: null, errors: [{ message: "duplicate key value violates unique constraint" }] }),
  () => ({ addLink: false }),
];

test.each(taken)(
  'a link that is there already and is refused a second time is no failure of "Link all"',
  async (refuse) => {
    notices.clear();
    const links = new Set(["a"]);
    const platform = fakePlatform({
      swimlaneSecurity: () => ({
        linksByType: [...links].map((entityId) => ({ entity: "swimlane", entityId, groupId: "g" })),
        swimlanes: [
          { id: "a", name: "A" },
          { id: "b", name: "B" },
        ],
      }),
      groupLinks: () => ({
        linksByType: [...links].map((entityId) => ({ entity: "swimlane", entityId, groupId: "g" })),
      }),
      addLink: ({ variables: { entityId } }: { variables: { entityId: string } }) => {
        if (links.has(entityId)) return refuse();
        links.add(entityId);
        return { addLink: true };
      },
    });
    const user = userEvent.setup();
    renderWithTexts(<SecurityGrid {...SwimlaneSecurityBlocks} groups={groups} />);
    await user.click(await screen.findByRole("button", { name: "Link all to Runners" }));
    await waitFor(() => expect(platform.named("addLink")).toHaveLength(2));
    await waitFor(() =>
      expect(
        screen
          .getAllByRole("switch")
          .map((s) => [s.getAttribute("aria-checked"), s.getAttribute("aria-disabled")]),
      ).toEqual([
        ["true", "false"],
        ["true", "false"],
      ]),
    );
    expect(notices.state).toBeUndefined();
  },
);
