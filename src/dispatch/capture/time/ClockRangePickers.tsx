import { Box, Stack } from "@mui/material";
import { useMemo, useState } from "react";
import { useIntl } from "react-intl";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";
import { titleOf } from "../CaptureProperty";
import ClockPicker from "./ClockPicker";
import ConfirmBox from "./ConfirmBox";
import { fromPair, nextHourRange, rangeOf, toPair, withStart } from "./clockTimes";
import { useConfirmedTime } from "./useConfirmedTime";

/** From when to when, with two time pickers. */
export default function ClockRangePickers(props: CaptureControlProps) {
  const { component, onChange } = props;
  const { formatMessage } = useIntl();
  const [hasOnlyEnd, setOnlyEnd] = useState(false);
  const { text, isSet, isLocked, hasBox, confirm } = useConfirmedTime(props, rangeOf, nextHourRange);
  const [start, end] = useMemo(() => {
    if (text === undefined && !hasBox) return [];
    // The phone's wheel can store a start alone.
    const range = text?.includes("-") ? text : `${text}-${text}`;
    return toPair(range) ?? toPair(nextHourRange())!;
  }, [text, hasBox]);

  return (
    <CaptureGroup title={component.title}>
      <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
        {hasBox && (
          <ConfirmBox label={titleOf(component)} isSet={isSet} isLocked={isLocked} onChange={confirm} />
        )}
        <Box sx={{ flex: 1, minWidth: 0, display: "flex", flexWrap: "wrap", gap: 1.5 }}>
          <ClockPicker
            name="time-picker-start"
            label={formatMessage({ id: "label.start", defaultMessage: "Start" })}
            time={start}
            isLocked={!isSet || isLocked}
            onPick={(next) => {
              setOnlyEnd(false);
              onChange(
                hasOnlyEnd && end ? fromPair(next, end) : withStart([start ?? next, end ?? next], next),
              );
            }}
          />
          <ClockPicker
            name="time-picker-end"
            label={formatMessage({ id: "label.end", defaultMessage: "End" })}
            time={end}
            isLocked={!isSet || isLocked}
            onPick={(next) => {
              if (!start) setOnlyEnd(true);
              const isOpen = !start || hasOnlyEnd;
              onChange(fromPair(isOpen ? next.subtract(30, "minute") : start, next));
            }}
          />
        </Box>
      </Stack>
    </CaptureGroup>
  );
}
