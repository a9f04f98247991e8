import { AppBar, Box, Button, ThemeProvider, Toolbar, Typography } from "@mui/material";
import { Component, type ReactNode } from "react";
import { AppContext } from "../../core/server/AppContext";
import { orgSessionCache } from "../../core/server/orgSessionCache";
import { Log } from "../../core/support/Log";
import { startAnew } from "../../core/support/platform/startAnew";
import { ThemeBuilder } from "./ThemeBuilder";

type State = { failure?: Error };

/** What failed may have been in the address, or in what the device keeps of the org. */
function restart(): void {
  orgSessionCache.clear();
  startAnew();
}

/** Catches what fails while drawing. Texts are fixed, since the language may be what failed. */
export default class AppErrorBoundary extends Component<{ children: ReactNode }, State> {
  state: State = {};

  static getDerivedStateFromError(failure: unknown): State {
    return { failure: failure instanceof Error ? failure : new Error(String(failure)) };
  }

  componentDidCatch(failure: unknown) {
    Log.error(failure instanceof Error ? `${failure}` : failure);
  }

  render() {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    const trace = (failure.stack ?? "").split("\n").slice(1, 3);
    return (
      <ThemeProvider theme={ThemeBuilder.defaultTheme()}>
        <AppBar position="static" color="default">
          <Toolbar>
            <Typography component="h1" variant="h6">
              Something went wrong
            </Typography>
          </Toolbar>
        </AppBar>
        <Box role="alert" sx={{ mt: "80px", mx: 3 }}>
          <Typography sx={{ mb: 2 }}>Sorry, there was an error.</Typography>
          <Button variant="contained" size="large" onClick={restart}>
            Restart app
          </Button>
          <Typography color="textSecondary" sx={{ mt: 4 }}>
            In org {AppContext.orgId}
          </Typography>
          <Typography color="textSecondary" variant="caption" sx={{ whiteSpace: "pre-line" }}>
            {[String(failure), ...trace].join("\n")}
          </Typography>
        </Box>
      </ThemeProvider>
    );
  }
}
