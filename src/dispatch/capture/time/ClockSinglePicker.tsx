import { Stack } from "@mui/material";
import { useId, useMemo } from "react";
import FieldCaption from "../../../ui/forms/FieldCaption";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import ClockPicker from "./ClockPicker";
import ConfirmBox from "./ConfirmBox";
import { fromClockTime, hoursOf, nextFullHour, toClockTime } from "./clockTimes";
import { useConfirmedTime } from "./useConfirmedTime";

/** One time of day. */
export default function ClockSinglePicker(props: CaptureControlProps) {
  const { component, onChange } = props;
  const caption = useId();
  const { text, isSet, isLocked, hasBox, confirm } = useConfirmedTime(props, hoursOf, nextHour);
  const time = useMemo(() => toClockTime(Number(text ?? nextHour())), [text]);
  return (
    <div>
      <FieldCaption id={caption}>{component.title}</FieldCaption>
      <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
        {hasBox && (
          <ConfirmBox label={titleOf(component)} isSet={isSet} isLocked={isLocked} onChange={confirm} />
        )}
        <ClockPicker
          name="time-picker"
          labelledBy={caption}
          time={time}
          isLocked={!isSet || isLocked}
          onPick={(next) => onChange(fromClockTime(next))}
        />
      </Stack>
    </div>
  );
}

const nextHour = () => fromClockTime(nextFullHour());
