import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { contests } from "../../../core/saving/mergeAsking";
import { EmptyPageInfo } from "../../../core/server/EmptyPageInfo";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import UserDataTab from "./UserDataTab";

const record = (id: string, text: string) => ({ id, text, __typename: "Text" });

test("a value that the server refuses is taken back; one that it takes stays, with what its member wrote beside it", async () => {
  let takes = false;
  let pause = 0;
  let document = '{"about":{"motto":"Slowly"}}';
  const platform = fakePlatform({
    dataStore: () => ({
      dataStore: {
        pageInfo: EmptyPageInfo,
        elapsedTime: 0,
        entries: [
          {
            ...record("d", document),
            userId: "u",
            updatedAt: null,
            createdAt: null,
            schemaRevision: null,
            schemaId: "unknown",
          },
        ],
      },
      dataSchema: [
        {
          ...record(
            "s",
            '{"properties":{"about":{"properties":{"motto":{"type":"string","title":"Motto"}}}}}',
          ),
          entity: "graph:user",
          revision: null,
          status: null,
        },
      ],
    }),
    updateDataStore: async ({ variables: { path, data } }) => {
      await new Promise((resolve) => setTimeout(resolve, pause));
      if (takes) document = path === "$.about" ? `{"about":${data}}` : `{"about":{"motto":${data}}}`;
      return { updateDataStore: takes };
    },
  });
  const user = userEvent.setup();
  renderWithTexts(<UserDataTab userId="u" />);
  const change = async (text: string, node = "Motto") => {
    await user.click(await screen.findByRole("button", { name: node }));
    const field = await screen.findByRole("textbox");
    await user.clear(field);
    await user.click(field);
    await user.paste(text);
    await user.click(screen.getByRole("button", { name: "Save" }));
  };

  await change("Fast");
  await screen.findByText(/server doesn.t take it/);
  screen.getByText('"Slowly"');

  takes = true;
  await change("Steady");
  await screen.findByText('"Steady"');
  await waitFor(() => expect(platform.named("updateDataStore")).toHaveLength(2));
  expect(screen.queryByText(/server doesn.t take it/)).toBeNull();
  expect(platform.named("updateDataStore").at(-1)?.variables).toMatchObject({
    path: "$.about.motto",
    data: '"Steady"',
  });

  document = '{"about":{"motto":"Steady","town":"Lund"}}';
  await change('{"motto":"Calm"}', "about");
  await screen.findByText('"Calm"');
  await screen.findByText('"Lund"');
  expect(JSON.parse(document)).toEqual({ about: { motto: "Calm", town: "Lund" } });

  // Corrected while the mistake is still on its way: nobody else has changed it.
  pause = 500;
  await change("Clam");
  await change("Calmly");
  await waitFor(() => expect(JSON.parse(document).about.motto).toBe("Calmly"), { timeout: 5000 });
  expect(contests.state).toEqual([]);
});
