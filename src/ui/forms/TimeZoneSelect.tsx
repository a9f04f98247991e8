import { ListSubheader, MenuItem } from "@mui/material";
import { useMemo } from "react";
import FieldInput from "./FieldInput";
import type { FieldWidgetProps } from "./FieldWidgetProps";
import { TimeZoneTable } from "./TimeZoneTable";

export function guessedTimeZone(): string {
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  return TimeZoneTable.find(timeZone) ?? timeZone;
}

export default function TimeZoneSelect(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, className, isAboutOthers } = props;
  const { shown, regions } = useMemo(() => {
    const own = guessedTimeZone();
    const stored = value ? String(value) : isAboutOthers ? "" : own;
    const shown = TimeZoneTable.find(stored) ?? stored;
    // Many people live in zones that the list lacks, such as Europe/Zurich and America/Toronto.
    return { shown, regions: TimeZoneTable.getGroupedList([shown, own].filter(Boolean)) };
  }, [value, isAboutOthers]);
  return (
    <FieldInput
      select
      label={label}
      value={shown}
      disabled={disabled}
      className={className}
      onChange={(event) => change(field, event.target.value)}
      slotProps={{ select: { MenuProps: { slotProps: { paper: { sx: { maxHeight: 400 } } } } } }}
    >
      {Object.entries(regions).flatMap(([region, zones]) => [
        <ListSubheader key={region} sx={{ fontWeight: "bold" }}>
          {region}
        </ListSubheader>,
        ...zones.map((zone) => (
          <MenuItem
            key={zone}
            value={zone}
            // What is only shown so far counts as chosen already.
            onClick={zone === shown && !value ? () => change(field, zone) : undefined}
          >
            {prettyPrint(zone)}
          </MenuItem>
        )),
      ])}
    </FieldInput>
  );
}

/** "America/Argentina/Buenos_Aires" as "Buenos Aires". */
function prettyPrint(zone: string): string {
  return zone.replace("_", " ").split("/").at(-1)!;
}
