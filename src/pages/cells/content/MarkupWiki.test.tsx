import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { PageState } from "../../host/PageState";
import { PageContext } from "../../host/usePage";
import MarkupWiki from "./MarkupWiki";

test("the latest entry decides which page is offered, also where the oldest comes first", () => {
  const ls = [
    { when: "2024-03-04", values: { pain: "back" } },
    { when: "2024-03-06", values: { pain: "knee" } },
  ].map((fields) => Object.assign(new Dispatch(), { trackerId: "t1", ...fields }));
  const offer = (pain: string) => {
    const wiki = { show: "tracker", tracker: "t1", contentId: pain, rule: { left: "pain", right: [pain] } };
    return (
      <MarkupWiki
        cell={{ title: pain, connect: { source: "own" }, wiki }}
        layout={{}}
        updateShared={() => {}}
      />
    );
  };
  renderWithTexts(
    <PageContext value={new PageState({ data: { own: { ls, e: {} } } })}>
      {offer("back")}
      {offer("knee")}
    </PageContext>,
  );
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(["knee"]);
});
