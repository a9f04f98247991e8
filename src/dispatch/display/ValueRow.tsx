import { Box } from "@mui/material";
import { isMissing } from "../../core/support/documents/isMissing";
import { unmistakable } from "../../core/support/numbers/numbers";
import { classNames } from "../../ui/layout/classNames";
import { Dispatch } from "../record/Dispatch";
import { isComputed, writesNumber } from "./amountOf";
import DrawnValue from "./DrawnValue";
import type { DisplayKind } from "./displayKinds";
import type { ShownValue } from "./ShownValue";

/** A row of the table of values. */
export default function ValueRow({ kind, ...shown }: ShownValue & { kind: DisplayKind }) {
  const { property, label } = shown;
  const isRead = isComputed(property) && writesNumber(property);
  const given = isRead ? unmistakable(String(shown.value)) : shown.value;
  const value =
    property.$template && !isMissing(given) ? Dispatch.formatValue(given, property.$template) : given;
  const { cell, row, isText } = kind;
  const classes = property.$display?.options;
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
        className={classNames(classes, !value && "text-muted")}
        sx={{ ...space, overflowWrap: "anywhere", textAlign: isText ? "start" : "end" }}
      >
        {cell ? (
          // Its sign stays before a number in a page that reads from the right, too.
          <bdi>
            <DrawnValue draw={cell} shown={{ ...shown, value }} />
          </bdi>
        ) : (
          <DrawnValue draw={row} shown={{ ...shown, value }} />
        )}
      </Box>
    </Box>
  );
}

const space = { px: 1.5, py: 1, verticalAlign: "top" };
