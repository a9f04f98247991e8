import { cleanup, configure, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { writePath } from "../../core/support/documents/paths";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { captureKinds } from "../capture/captureKinds";
import { displayKinds } from "../display/displayKinds";
import TrackerValues from "../display/TrackerValues";
import { Dispatch } from "../record/Dispatch";
import { Tracker } from "../trackers/Tracker";
import TrackerForm from "./TrackerForm";

configure({ asyncUtilTimeout: 10_000 });

let tracker: Tracker;
vi.mock("../loadTracker", () => ({ loadTracker: async () => tracker }));

beforeEach(() => {
  Platform.initialize("web");
  vi.spyOn(Log, "error").mockImplementation(() => {});
  vi.spyOn(console, "error").mockImplementation(() => {});
});

/** A property of every kind, by which values are entered and shown. */
const samples = [
  ...Object.entries(captureKinds).map(([as, { samples }]) => ({ ...samples[0], $capture: { as } })),
  ...Object.entries(displayKinds).map(([as, { samples }]) => ({ ...samples[0], $display: { as } })),
];

const texts = ["title", "description", "enum", "minimum", "$alias", "$group", "$template", "$data.source"];
const captures = ["rule", "list", "icons", "auto", "schema", "rows"].map((name) => `$capture.${name}`);
const displays = ["rule", "format", "expression", "max"].map((name) => `$display.${name}`);

test.each([
  { what: "every setting", places: [...texts, ...captures, ...displays] },
  { what: "every group of settings", places: ["$data", "$capture", "$display"] },
  { what: "every property", places: [] },
])("a schema with $what wrong costs no more than those fields", async ({ places }) => {
  for (const wrong of ["#", {}, [null]]) {
    const broken = (sample: object) =>
      places.reduce<object>((property, place) => writePath(property, place, wrong), structuredClone(sample));
    const properties = samples.map((sample) => (places.length ? broken(sample) : wrong));
    const schemaText = JSON.stringify({ properties: { ...properties, last: { title: "Last" } } });
    tracker = Tracker.fromTransport({ schemaText });
    const values = { ...samples.map(({ value }) => value), last: "kept" };
    renderWithTexts(
      <>
        <TrackerForm trackerId="t" seed={values} onChange={() => {}} />
        <TrackerValues
          tracker={tracker}
          dispatch={Dispatch.fromTransport({ data: JSON.stringify(values) })}
        />
      </>,
    );
    expect(screen.getByText("kept")).toBeTruthy();
    expect(await screen.findByLabelText("Last")).toBeTruthy();
    cleanup();
  }
});

test("a choice that lacks its text or its value has the other one in its place", () => {
  const choices = [{ display: "Small" }, { value: 2 }, { display: "None", value: "" }, ["Brisk walk", ""]];
  const properties = { portion: { $data: { source: choices } } };
  tracker = Tracker.fromTransport({ schemaText: JSON.stringify({ properties }) });
  expect(tracker.schema.properties.portion).toEqual({
    $data: {
      source: [
        { display: "Small", value: "Small" },
        { display: "2", value: 2 },
        { display: "None", value: "" },
        ["Brisk walk", "Brisk walk"],
      ],
    },
  });
});
