import { Box, ButtonBase, Stack, Typography } from "@mui/material";
import { useId } from "react";
import { useIntl } from "react-intl";
import { TimeRanges } from "../../../core/support/dates/TimeRanges";
import FieldCaption from "../../../ui/forms/FieldCaption";
import FaIcon from "../../../ui/icons/FaIcon";
import ConfirmBox from "./ConfirmBox";
import type { useConfirmedTime } from "./useConfirmedTime";

type ClockValueRowProps = ReturnType<typeof useConfirmedTime> & {
  title: string;
  /** Opens the phone's wheel. */
  onOpen: () => void;
};

/** An hour range in words. A tap changes it in the phone's wheel. */
export default function ClockValueRow(props: ClockValueRowProps) {
  const { title, text = "", isSet, isLocked, hasBox, confirm, onOpen } = props;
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
          onClick={onOpen}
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
            <Box component="span" sx={{ fontSize: "1.125rem" }}>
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
