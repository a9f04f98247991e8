import { Box, Link, Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useAppContext } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { ProgramCatalog, ProgramTicketsScreen } from "../../ui/embedded";

const views = [
  { key: "upcoming", id: "program.enrolled", text: "Enrolled", Content: ProgramTicketsScreen },
  { key: "catalog", id: "header.catalog", text: "Catalog", Content: ProgramCatalog },
];

export default function CatalogScreen() {
  const { userId } = useAppContext();
  const [shown, setShown] = useState("catalog");
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header), overflowY: "auto" }}>
      <Typography component="div" sx={{ textAlign: "center", py: 2 }}>
        {views.map(({ key, id, text }, index) => (
          <span key={key}>
            {index > 0 && "\u00a0|\u00a0"}
            <Link
              component="button"
              type="button"
              aria-pressed={shown === key}
              onClick={() => setShown(key)}
              sx={{ font: "inherit", textTransform: "uppercase", fontWeight: shown === key ? 700 : 400 }}
            >
              <FormattedMessage id={id} defaultMessage={text} />
            </Link>
          </span>
        ))}
      </Typography>
      {views.map(({ key, Content }) => shown === key && <Content key={key} userId={userId} />)}
    </Box>
  );
}
