import { Box } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { OrgConfig } from "../../core/org/OrgConfig";
import { useAppContext, useSession } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import RosterList from "../../people/roster/RosterList";

type RosterOptions = { query?: string | { title: string; query: string }[] };

/** The people that a menu entry, or else the org's configuration, puts on the roster. */
export default function RosterScreen({ opts }: { opts?: string }) {
  const { groups } = useAppContext();
  const own = useSession().getNavigationOptions<RosterOptions>(opts);
  const options: RosterOptions = own.query ? own : { ...OrgConfig.rosterConfig(groups), ...own };
  return (
    <Box className="roster-screen" sx={{ width: "100%", maxWidth: 720, mx: "auto", px: 2, pt: 2 }}>
      <h1 className="visually-hidden">
        <FormattedMessage id="roster.title" defaultMessage="People" />
      </h1>
      <RosterList query={options.query ?? "all users"} margin={LayoutMetrics.header + 16} />
    </Box>
  );
}
