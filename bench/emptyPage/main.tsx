/** A page with the libraries of the first screens and nothing else: the least that any client built on them needs. */
import { ApolloClient, HttpLink, InMemoryCache } from "@apollo/client";
import {
  AppBar,
  Badge,
  Button,
  Checkbox,
  createTheme,
  SwipeableDrawer,
  Tabs,
  TextField,
  ThemeProvider,
  Tooltip,
} from "@mui/material";
import { createRoot } from "react-dom/client";
import { IntlProvider } from "react-intl";
import { HashRouter } from "react-router";

const client = new ApolloClient({ cache: new InMemoryCache(), link: new HttpLink({ uri: "/user/graphql" }) });
// What is named here stays in the bundle.
Object.assign(window, { kit: [client, AppBar, Badge, Checkbox, SwipeableDrawer, Tabs, TextField, Tooltip] });

createRoot(document.getElementById("root")!).render(
  <IntlProvider locale="en">
    <HashRouter>
      <ThemeProvider theme={createTheme()}>
        <Button aria-label="Menu">Empty</Button>
      </ThemeProvider>
    </HashRouter>
  </IntlProvider>,
);
