import { Box } from "@mui/material";
import { useIntl } from "react-intl";
import { Log } from "../../core/support/Log";

/** The application log, a line a row. */
export default function LogTable({ height }: { height: number | string }) {
  const { formatMessage } = useIntl();
  return (
    <Box
      tabIndex={0}
      role="region"
      aria-label={formatMessage({ id: "log.title", defaultMessage: "Log" })}
      sx={{
        height,
        overflow: "auto",
        border: 1,
        borderColor: "divider",
        borderRadius: 1,
        textAlign: "start",
      }}
    >
      <Box
        component="table"
        sx={{ width: "100%", borderCollapse: "collapse", fontSize: 12, lineHeight: "18px" }}
      >
        <Box component="tbody" sx={{ "& tr:nth-of-type(odd)": { bgcolor: "action.hover" } }}>
          {Log.log.map((line, index) => (
            <tr key={index}>
              <Box component="td" sx={{ px: 1, py: 0.25, overflowWrap: "anywhere" }}>
                {line}
              </Box>
            </tr>
          ))}
        </Box>
      </Box>
    </Box>
  );
}
