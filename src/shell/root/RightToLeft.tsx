import createCache from "@emotion/cache";
import { CacheProvider } from "@emotion/react";
import mirror from "@mui/stylis-plugin-rtl";
import type { ReactNode } from "react";
import { prefixer } from "stylis";

const cache = createCache({ key: "rtl", stylisPlugins: [prefixer, mirror] });

/** Turns left and right around in the styles of all components below. */
export default function RightToLeft({ children }: { children: ReactNode }) {
  return <CacheProvider value={cache}>{children}</CacheProvider>;
}
