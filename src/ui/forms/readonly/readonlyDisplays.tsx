/*
 * Small displays for values that are only shown: muted text, joined lists, images and links. Each
 * turns the raw value into text itself and has its own answer to an empty one.
 */
import { Box, Link } from "@mui/material";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { asText } from "../text/asText";
import SecretText from "./SecretText";

export function ReadonlyDisplay({ value, config }: FieldValueDisplayProps) {
  // An empty secret falls through to the dashes, as dots would suggest that there is one.
  if (value && config?.isSecret) return <SecretText>{asText(value)}</SecretText>;
  return <Muted>{value ? asText(value) : "---"}</Muted>;
}

export const JoinDisplay = ({ value }: FieldValueDisplayProps) => (
  <Muted>{Array.isArray(value) ? value.join(", ") : asText(value)}</Muted>
);

export const ImageDisplay = ({ value }: FieldValueDisplayProps) =>
  value ? <img src={asText(value)} alt="" height={32} /> : null;

export function UrlDisplay({ value }: FieldValueDisplayProps) {
  const url = asText(value);
  // What is neither a page nor a calendar ("javascript:") stays a text, and can be copied whole.
  if (!/^((https?|webcals?):)?\/\/|^[^:]*$/i.test(url.trim())) return <>{url}</>;
  // 61 characters become 57 and three dots, 60 in all; the link keeps the whole address.
  const shown = url.length > 60 ? `${url.slice(0, 57)}...` : url;
  return (
    <Link href={url} target="_blank" rel="noopener noreferrer" sx={{ overflowWrap: "anywhere" }}>
      {shown}
    </Link>
  );
}

function Muted({ children }: { children: string }) {
  return (
    <Box component="span" sx={{ color: "text.secondary" }}>
      {children}
    </Box>
  );
}
