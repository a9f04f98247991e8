import { Box, Button, Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Log } from "../../core/support/Log";
import { shareOrCopy } from "../../ui/buttons/shareOrCopy";
import TextLink from "../../ui/buttons/TextLink";
import BrandHeader from "../login/BrandHeader";
import Centered from "./Centered";
import LogTable from "./LogTable";
import { storePage } from "./storePage";

const firstYear = 2015;

export default function AboutScreen() {
  const [showsLog, setShowsLog] = useState(false);
  const store = storePage();
  const years = `${firstYear}–${new Date().getFullYear()}`;
  const rights = <FormattedMessage id="about.allrights" defaultMessage="All rights reserved." />;
  return (
    <Centered>
      <BrandHeader size={72} name={BrandConfig.Brand()} />
      <Typography sx={{ fontVariantNumeric: "tabular-nums", mb: 3 }}>{BrandConfig.Version()}</Typography>
      <Typography variant="body2" color="textSecondary" component="div" sx={{ mb: 4 }}>
        <div>
          <FormattedMessage id="about-platform" defaultMessage="Platform" /> © {years}. {rights}
        </div>
        <div>
          <FormattedMessage id="about-content" defaultMessage="Content" /> © {BrandConfig.Brand()}. {rights}
        </div>
      </Typography>
      <Button variant="outlined" disabled={!store} onClick={() => store && NativeBridge.openUrl(store)}>
        <FormattedMessage id="check-for-updates" defaultMessage="Check for updates" />
      </Button>
      <Typography component="div" sx={{ mt: 3 }}>
        <TextLink aria-expanded={showsLog} onClick={() => setShowsLog(!showsLog)}>
          <FormattedMessage id="about-view-log" defaultMessage="View log" />
        </TextLink>
        {"\u00a0|\u00a0"}
        <TextLink onClick={shareLog}>
          <FormattedMessage id="about-share-log" defaultMessage="Share log" />
        </TextLink>
      </Typography>
      {showsLog && (
        <Box sx={{ mt: 2 }}>
          <LogTable height={Math.max(window.innerHeight - 395, 160)} />
        </Box>
      )}
    </Centered>
  );
}

function shareLog() {
  shareOrCopy({ subject: "Device log", message: Log.log.join("\r\n") });
}
