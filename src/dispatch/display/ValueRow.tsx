import { Box } from "@mui/material";
import { Dispatch } from "../record/Dispatch";
import { displayPlaces } from "./displayKinds";
import type { ShownValue } from "./ShownValue";

const startAligned = ["block", "title"];

/** A row of the table of values. */
export default function ValueRow({ kind, ...shown }: ShownValue & { kind: string }) {
  const { property, label } = shown;
  const value = property.$template ? Dispatch.formatValue(shown.value, property.$template) : shown.value;
  const { cell, row } = displayPlaces(kind);
  const classes = property.$display?.options ?? (startAligned.includes(kind) ? "text-left" : "text-right");
  return (
    <Box component="tr" sx={{ borderBottom: 1, borderColor: "divider", "&:last-child": { border: 0 } }}>
      {cell && (
        <Box component="th" scope="row" sx={{ ...space, textAlign: "start", fontWeight: 400 }}>
          {label}
        </Box>
      )}
      <Box
        component="td"
        colSpan={cell ? undefined : 2}
        className={value ? classes : `${classes} text-muted`}
        sx={{ ...space, overflowWrap: "anywhere" }}
      >
        {(cell ?? row)?.({ ...shown, value })}
      </Box>
    </Box>
  );
}

const space = { px: 1.5, py: 1, verticalAlign: "top" };
