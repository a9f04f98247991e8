import { Link, type LinkProps } from "@mui/material";

/** A link within a text that does something here instead of leading elsewhere. */
export default function TextLink(props: Omit<LinkProps<"button">, "component" | "type" | "sx">) {
  const sx = { font: "inherit", textAlign: "start", verticalAlign: "baseline" };
  return <Link component="button" type="button" {...props} sx={sx} />;
}
