import { Box } from "@mui/material";
import { useMemo } from "react";
import { safeParse } from "../../../core/support/documents/safeParse";
import Icon from "../../icons/Icon";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import RecordTable from "../structured/RecordTable";
import { asText } from "./asText";

export const IconDisplay = ({ value }: FieldValueDisplayProps) => (
  <>
    {value ? <Icon icon={asText(value)} className="me-2" /> : null}
    {asText(value)}
  </>
);

export const CodeDisplay = ({ value }: FieldValueDisplayProps) => (
  <Box
    component="span"
    sx={{ fontFamily: "monospace", fontSize: "90%", overflowWrap: "anywhere", whiteSpace: "pre-wrap" }}
  >
    {value ? asText(value) : "---"}
  </Box>
);

export function JsonDisplay({ value }: FieldValueDisplayProps) {
  const record = useMemo(() => safeParse(asText(value)), [value]);
  return value ? <RecordTable record={record} /> : null;
}
