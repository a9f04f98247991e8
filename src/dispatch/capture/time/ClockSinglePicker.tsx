import { Stack } from "@mui/material";
import { useMemo } from "react";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";
import { titleOf } from "../CaptureProperty";
import ClockPicker from "./ClockPicker";
import ConfirmBox from "./ConfirmBox";
import { fromClockTime, hoursOf, nextFullHour, toClockTime } from "./clockTimes";
import { useConfirmedTime } from "./useConfirmedTime";

/** One time of day. */
export default function ClockSinglePicker(props: CaptureControlProps) {
  const { component, onChange } = props;
  const { text, isSet, isLocked, hasBox, confirm } = useConfirmedTime(props, hoursOf, nextHour);
  const shown = text ?? (hasBox ? nextHour() : undefined);
  const time = useMemo(() => (shown === undefined ? undefined : toClockTime(Number(shown))), [shown]);
  return (
    <CaptureGroup title={component.title}>
      <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
        {hasBox && (
          <ConfirmBox label={titleOf(component)} isSet={isSet} isLocked={isLocked} onChange={confirm} />
        )}
        <ClockPicker
          name="time-picker"
          title={titleOf(component)}
          time={time}
          isLocked={!isSet || isLocked}
          onPick={(next) => onChange(fromClockTime(next))}
        />
      </Stack>
    </CaptureGroup>
  );
}

const nextHour = () => fromClockTime(nextFullHour());
