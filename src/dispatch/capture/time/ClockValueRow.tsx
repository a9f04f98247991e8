import { Box, Button, ButtonBase, Stack, Typography } from "@mui/material";
import { useId, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Platform } from "../../../core/support/Platform";
import { TimeRanges } from "../../../core/support/TimeRanges";
import FaIcon from "../../../ui/components/FaIcon";
import ResponsiveDialog from "../../../ui/components/ResponsiveDialog";
import FieldCaption from "../../../ui/forms/FieldCaption";
import FieldInput from "../../../ui/forms/FieldInput";
import ConfirmBox from "./ConfirmBox";
import type { useConfirmedTime } from "./useConfirmedTime";

type ClockValueRowProps = ReturnType<typeof useConfirmedTime> & {
  title: string;
  onChange: (range: string) => void;
  /** Opens the phone's wheel. */
  onOpen: () => void;
};

/** An hour range in words. A tap changes it: in the wheel, or typed where there is no wheel. */
export default function ClockValueRow(props: ClockValueRowProps) {
  const { title, text = "", isSet, isLocked, hasBox, confirm, onChange, onOpen } = props;
  const [isTyping, setTyping] = useState(false);
  const { formatMessage } = useIntl();
  const caption = useId();
  const shown = useId();
  const length = useLength(text);
  const range = text && TimeRanges.range(text);
  return (
    <div>
      <FieldCaption id={caption}>{title}</FieldCaption>
      <Stack direction="row" spacing={1} sx={{ alignItems: "center", minHeight: 44 }}>
        {hasBox && <ConfirmBox label={title} isSet={isSet} isLocked={isLocked} onChange={confirm} />}
        <ButtonBase
          id={shown}
          aria-labelledby={`${caption} ${shown}`}
          disabled={!isSet || isLocked}
          onClick={() => (Platform.isNative ? onOpen() : setTyping(true))}
          sx={{
            minHeight: 44,
            px: 1,
            borderRadius: 1,
            gap: 1.5,
            font: "inherit",
            "&:disabled": { opacity: 0.5 },
          }}
        >
          {range ? (
            <Box component="span" sx={{ fontSize: 18 }}>
              {range}
            </Box>
          ) : (
            <FaIcon icon="far fa-plus" />
          )}
          {length && (
            <Typography component="span" color="textSecondary">
              {length}
            </Typography>
          )}
        </ButtonBase>
      </Stack>
      <ResponsiveDialog open={isTyping} close={() => setTyping(false)} title={title} variant="prompt">
        <Stack spacing={2} sx={{ p: 2 }}>
          <FieldInput
            autoFocus
            label={formatMessage({ id: "capture.raw-value", defaultMessage: "Attribute" })}
            value={text}
            helperText={range}
            onChange={(event) => onChange(event.target.value)}
            onKeyDown={(event) => event.key === "Enter" && setTyping(false)}
          />
          <Button variant="contained" onClick={() => setTyping(false)}>
            <FormattedMessage id="button.ok" defaultMessage="OK" />
          </Button>
        </Stack>
      </ResponsiveDialog>
    </div>
  );
}

/** How long a range is, in the member's language. One that ends before it starts goes on past midnight. */
function useLength(range: string): string | undefined {
  const intl = useIntl();
  const [start = 0, end = start] = TimeRanges.rangeToPair(range);
  const hours = end < start ? end - start + 24 : end - start;
  if (!hours) return undefined;
  const [amount, unit] = hours < 1 ? [Math.round(hours * 60), "minute"] : [hours, "hour"];
  return intl.formatNumber(amount, { style: "unit", unit, unitDisplay: "long", maximumFractionDigits: 1 });
}
