import { Typography } from "@mui/material";
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { isMissing } from "../../core/support/isMissing";
import { TimeRanges } from "../../core/support/TimeRanges";
import { ChartCompute } from "../../expressions/charts/ChartCompute";
import FaIcon from "../../ui/components/FaIcon";
import LocationMap from "../../ui/components/LocationMap";
import { JoinMeetingButton } from "../../ui/embedded";
import PopupValueDisplay from "../../ui/forms/PopupValueDisplay";
import RichTextView from "../../ui/text/RichTextView";
import { Dispatch } from "../record/Dispatch";
import ConvertedValue from "./ConvertedValue";
import type { DisplayKind } from "./DisplayKind";
import type { ShownValue } from "./ShownValue";
import UrlContentView from "./UrlContentView";
import ValueRingChart from "./ValueRingChart";
import { capitalize, friendly } from "./valueTexts";

type Draw = (shown: ShownValue) => ReactNode;

export type DisplayPlaces = {
  /** In the table, beside the label. */
  cell?: Draw;
  /** In the table, across both columns. */
  row?: Draw;
  above?: Draw;
  below?: Draw;
};

const text: DisplayPlaces = { cell: ({ value }) => friendly(value) };
const raw: DisplayPlaces = { cell: ({ value }) => (value ? JSON.stringify(value) : String(value ?? "")) };
const ring: Draw = ({ property, value }) => <ValueRingChart property={property} value={value} />;
const captioned: Draw = ({ label, value }) => (
  <div className="my-2">
    <Typography variant="caption" color="textSecondary">
      {label}
    </Typography>
    <Typography>{friendly(value)}</Typography>
  </div>
);
const map: Draw = (shown) =>
  isMissing(shown.value) ? (
    captioned(shown)
  ) : (
    <LocationMap
      location={shown.value as string}
      type={shown.property.type}
      title={shown.label}
      height={280}
    />
  );
const joinMeeting: DisplayPlaces = {
  row: ({ value, label, dispatch }) => (
    <JoinMeetingButton
      meetingId={String(value ?? "")}
      title={label}
      start={dispatch.startTime}
      end={dispatch.endTime}
    />
  ),
};
const scheduleMeeting: DisplayPlaces = { row: () => "ScheduleMeeting" };

/** Where each display kind puts a value, and how it looks there. */
export const displayKinds: Record<DisplayKind, DisplayPlaces> = {
  text,
  capitalize: { cell: ({ value }) => capitalize(value) },
  title: {
    row: ({ value, label }) => <Typography variant="h3">{value ? capitalize(value) : label}</Typography>,
  },
  numeral: { cell: ({ value, property }) => (isMissing(value) ? friendly(value) : numeral(value, property)) },
  block: {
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
  },
  check: {
    cell: ({ value }) => (
      <span role="img" aria-label={friendly(value === true)}>
        <FaIcon icon={value === true ? "fas fa-check" : "fas fa-times"} />
      </span>
    ),
  },
  value: raw,
  raw,
  convert: {
    cell: ({ value, property }) =>
      isMissing(value) ? friendly(value) : <ConvertedValue value={value} opts={property} />,
  },
  "clock-range": {
    cell: ({ value }) =>
      value ? (
        <span className="text-nowrap">{clockText(String(value))}</span>
      ) : (
        <FormattedMessage id="label.not-set" defaultMessage="Not set" />
      ),
  },
  popup: { row: ({ value, property }) => <PopupValueDisplay $data={property.$data} value={value} /> },
  startMeeting: joinMeeting,
  "start-meeting": joinMeeting,
  scheduleMeeting,
  "schedule-meeting": scheduleMeeting,
  header: { above: captioned },
  heading: { above: captioned },
  chart: { above: ring },
  "chart-header": { above: ring },
  map: { above: map },
  "map-header": { above: map },
  url: { above: ({ value }) => <UrlContentView url={value as string} /> },
  footer: { below: captioned },
  "chart-footer": { ...text, below: ring },
  "map-footer": { below: map },
  hidden: {},
};

/** Kinds that only concern the capture of a value show it as text. */
export function displayPlaces(kind: string): DisplayPlaces {
  return Object.hasOwn(displayKinds, kind) ? displayKinds[kind as DisplayKind] : text;
}

/** A single time needs its half of the day; the start of a range does without. */
function clockText(hours: string): string | undefined {
  return hours.includes("-") ? TimeRanges.range(hours) : TimeRanges.decimalToTime(Number(hours), 1);
}

function numeral(value: unknown, property: ShownValue["property"]): string {
  const { expression } = property.$display ?? {};
  const number = expression ? ChartCompute.compileAndCompute(expression, { value }) : value;
  return Dispatch.formatValueAsNumber(number, property);
}
