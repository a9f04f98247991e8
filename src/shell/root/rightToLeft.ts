import createCache from "@emotion/cache";
import mirror from "@mui/stylis-plugin-rtl";
import { prefixer } from "stylis";

/** Turns left and right around in the styles of all components. */
export const rightToLeft = createCache({ key: "rtl", stylisPlugins: [prefixer, mirror] });
