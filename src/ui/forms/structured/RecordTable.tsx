import { Table, TableBody, TableCell, TableRow } from "@mui/material";

/** The members of a record, a line each. */
export default function RecordTable({ record }: { record: unknown }) {
  const members = typeof record === "object" && record !== null ? Object.entries(record) : [];
  return (
    <Table size="small" sx={{ "& tr:nth-of-type(odd)": { bgcolor: "action.hover" } }}>
      <TableBody>
        {members.map(([name, value]) => (
          <TableRow key={name}>
            <TableCell component="th" scope="row" sx={{ width: "35%", color: "text.secondary" }}>
              {name}
            </TableCell>
            <TableCell sx={{ overflowWrap: "anywhere" }}>
              {typeof value === "object" ? JSON.stringify(value) : String(value)}
            </TableCell>
          </TableRow>
        ))}
      </TableBody>
    </Table>
  );
}
