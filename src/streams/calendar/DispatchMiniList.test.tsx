import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import DispatchMiniList from "./DispatchMiniList";

const weight = { displayName: "Mia Berger", displayFormat: "{values.weight} kg", data: '{"weight":61}' };

test.each([
  {
    what: "what was written",
    entry: { ...weight, userId: "me", body: "Less\r\nthan before" },
    text: "Less than before",
  },
  { what: "one's own values", entry: { ...weight, userId: "me" }, text: "61 kg" },
  { what: "whose values it has", entry: { ...weight, userId: "mia" }, text: "Mia Berger" },
])("a day's line tells $what", ({ entry, text }) => {
  AppContext.profile = { id: "me" } as never;
  const { container } = renderWithTexts(<DispatchMiniList ls={[Dispatch.fromTransport<Dispatch>(entry)]} />);
  expect(container.textContent).toBe(text);
});
