import { Typography } from "@mui/material";
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { TimeRanges } from "../../core/support/dates/TimeRanges";
import { isMissing } from "../../core/support/documents/isMissing";
import { unmistakable } from "../../core/support/numbers/numbers";
import { ChartCompute } from "../../expressions/charts/ChartCompute";
import { JoinMeetingButton } from "../../ui/embedded";
import PopupValueDisplay from "../../ui/forms/PopupValueDisplay";
import FaIcon from "../../ui/icons/FaIcon";
import LocationMap from "../../ui/maps/LocationMap";
import RichTextView from "../../ui/text/RichTextView";
import type { PopupProperty } from "../capture/CaptureProperty";
import { Dispatch } from "../record/Dispatch";
import { amountOf, isComputed, writesNumber } from "./amountOf";
import ConvertedValue from "./ConvertedValue";
import type { DisplayProperty } from "./DisplayProperty";
import type { ShownValue } from "./ShownValue";
import UrlContentView from "./UrlContentView";
import ValueRingChart from "./ValueRingChart";
import { capitalize, friendly } from "./valueTexts";

export type Draw = (shown: ShownValue) => ReactNode;

/** A way of showing a tracker value: how it looks in each place that it takes. */
export type DisplayKind = {
  /** In the table, beside the label. */
  cell?: Draw;
  /** In the table, across both columns. */
  row?: Draw;
  above?: Draw;
  below?: Draw;
  /** The row reads as a text does, from its start. */
  isText?: boolean;
  /** Finds a value that doesn't stand under the property's own key. */
  valueIn?: (values: Record<string, unknown>, property: DisplayProperty) => unknown;
};

/** One that schemas can name has a sample for each of its faces, for the page `/test`. */
type NamedKind = DisplayKind & { samples: readonly (DisplayProperty & { value?: unknown })[] };

export const text: NamedKind = {
  cell: ({ value }) => friendly(value),
  samples: [{ title: "What fits?", value: ["calm", "proud"] }, { title: "Not filled in" }],
};
export const raw: NamedKind = {
  cell: ({ value }) => (value ? JSON.stringify(value) : String(value ?? "")),
  samples: [{ title: "As stored", value: { steps: 9000 } }],
};
const ring: Draw = ({ property, value }) => <ValueRingChart property={property} value={value} />;
const captioned: Draw = ({ label, value }) => (
  <div className="my-2">
    <Typography variant="caption" color="textSecondary">
      {label}
    </Typography>
    <Typography sx={{ whiteSpace: "pre-line" }}>
      <bdi>{friendly(value)}</bdi>
    </Typography>
  </div>
);
const map: Draw = (shown) =>
  isMissing(shown.value) ? (
    captioned(shown)
  ) : (
    <LocationMap
      // It looks up only the place with which it begins.
      key={JSON.stringify(shown.value)}
      location={shown.value as string}
      type={shown.property.type}
      title={shown.label}
      height={280}
    />
  );
const heading: NamedKind = {
  above: captioned,
  samples: [{ title: "This week is about", value: "Moving a little every day" }],
};
const ringAbove: NamedKind = {
  above: ring,
  samples: [
    {
      title: "How do you feel?",
      description: "One is rough, five is great.",
      value: 4,
      $display: { max: 5 },
    },
    { title: "How restful?", value: 7, $display: { max: 10, show: "percentage" } },
  ],
};
const mapAbove: NamedKind = {
  above: map,
  samples: [{ title: "Place", value: "Marienplatz 1, Munich" }],
};
const joinMeeting: NamedKind = {
  row: ({ value, label, dispatch }) => (
    <JoinMeetingButton
      meetingId={String(value ?? "")}
      title={label}
      start={dispatch.startTime}
      end={dispatch.endTime}
    />
  ),
  samples: [{ title: "Join the call", value: "room-1" }],
};
const scheduleMeeting: NamedKind = {
  row: () => "ScheduleMeeting",
  samples: [{ title: "Next call", value: "room-2" }],
};

export const block: NamedKind = {
  row: ({ value, label }) => (
    <>
      <Typography variant="caption" color="textSecondary">
        {label}
      </Typography>
      {isMissing(value) ? (
        <div>{friendly(value)}</div>
      ) : (
        <RichTextView text={friendly(value)} tag="p" className="m-0" linkify allowSelect />
      )}
    </>
  ),
  isText: true,
  samples: [{ title: "Notes", value: "Long day, but the walk helped.\nMore: https://example.org" }],
};

/** What was entered as a text, before its attribute asked for an amount, stands as it is. */
export const isAmount = (value: unknown): boolean => !isMissing(value) && !Number.isNaN(Number(value));

export const convert: NamedKind = {
  cell({ value, property }) {
    const amount = isComputed(property) ? amountOf(value, property) : value;
    return isAmount(amount) ? <ConvertedValue value={amount} opts={property} /> : friendly(value);
  },
  samples: [
    { title: "Height", value: 172, $capture: { unit: "length" } },
    { title: "Weight", value: 70.5, $capture: { unit: "mass" } },
  ],
};

/** The ways of showing a tracker value, as schemas name them in "$display.as". */
export const displayKinds: Readonly<Record<string, NamedKind>> = {
  text,
  capitalize: { cell: ({ value }) => capitalize(value), samples: [{ title: "Diet", value: "low-fat" }] },
  title: {
    row: ({ value, label }) => <Typography variant="h3">{value ? capitalize(value) : label}</Typography>,
    isText: true,
    samples: [{ title: "Week", value: "halfway-there" }],
  },
  numeral: {
    cell: ({ value, property }) => (isMissing(value) ? friendly(value) : numeral(value, property)),
    samples: [{ title: "Litres", value: "6", $display: { expression: "value * 0.25", format: "0.00" } }],
  },
  block,
  check: {
    cell: ({ value }) => {
      // Yes and no are stored as texts where somebody chose between the two.
      const isYes = String(value) === "true";
      return (
        <span role="img" aria-label={friendly(isYes)}>
          <FaIcon icon={isYes ? "fas fa-check" : "fas fa-times"} />
        </span>
      );
    },
    samples: [{ title: "With vegetables", value: true }],
  },
  value: raw,
  raw,
  convert,
  "clock-range": {
    cell: ({ value }) =>
      value ? (
        <span className="text-nowrap">{TimeRanges.range(String(value))}</span>
      ) : (
        <FormattedMessage id="label.not-set" defaultMessage="Not set" />
      ),
    samples: [{ title: "Sleep", value: "22.5-6.5" }],
  },
  popup: {
    // Nobody can choose here.
    row: (shown) =>
      isMissing(shown.value) ? (
        captioned(shown)
      ) : (
        <PopupValueDisplay $data={shown.property.$data as PopupProperty["$data"]} value={shown.value} />
      ),
    samples: [
      {
        title: "Portion",
        value: "right",
        $data: {
          source: [{ value: "right", display: "Just right", color: "#758e4f", icon: "far fa-check" }],
        },
      },
    ],
  },
  startMeeting: joinMeeting,
  "start-meeting": joinMeeting,
  scheduleMeeting,
  "schedule-meeting": scheduleMeeting,
  header: heading,
  heading,
  chart: ringAbove,
  "chart-header": ringAbove,
  map: mapAbove,
  "map-header": mapAbove,
  url: {
    above: ({ value }) => <UrlContentView url={value as string} />,
    samples: [{ title: "To read", value: "https://reading.demo.test/small-steps" }],
  },
  footer: { below: captioned, samples: [{ title: "Next step", value: "Check in on Thursday" }] },
  "chart-footer": {
    cell: text.cell,
    below: ring,
    samples: [{ title: "Effort", value: 8, $display: { max: 10, color: "blue" } }],
  },
  "map-footer": { below: map, samples: [{ title: "Meeting point", value: "Plaza Mayor, Madrid" }] },
  hidden: { samples: [{ title: "Nobody sees this", value: "secret" }] },
};

function numeral(given: unknown, property: ShownValue["property"]): string {
  const { expression } = property.$display ?? {};
  if (!expression && isComputed(property)) return String(given);
  // A template has written it for its reader already.
  const value = writesNumber(property) ? unmistakable(String(given)) : given;
  const number = amountOf(value, property);
  // What holds no number can't be calculated with.
  const isCalculated = expression && !Number.isNaN(number);
  const shown = isCalculated ? ChartCompute.compileAndCompute(expression, { value: number }) : value;
  return Dispatch.formatValueAsNumber(shown, property);
}
