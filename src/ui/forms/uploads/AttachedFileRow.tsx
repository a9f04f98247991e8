import { Box, IconButton, Link, Stack, Typography } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { withoutTurns } from "../../../core/support/texts/texts";
import FaIcon from "../../icons/FaIcon";
import ImageThumb from "../ImageThumb";
import { targetSize } from "../targetSize";

type AttachedFileRowProps = {
  name: string;
  url?: string | null;
  isImage: boolean;
  /** Shows the picture itself instead of a symbol. */
  withPicture: boolean;
  details?: ReactNode;
  disabled?: boolean;
  onRemove: () => void;
};

/** The file that a field holds. */
export default function AttachedFileRow(props: AttachedFileRowProps) {
  const { url, isImage, withPicture, details, disabled, onRemove } = props;
  const name = withoutTurns(props.name);
  const intl = useIntl();
  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center", minHeight: 44 }}>
      {isImage && url && <ImageThumb url={url} size={24} asSymbol={!withPicture} />}
      <Box
        sx={{ flex: 1, minWidth: 0, display: "flex", flexWrap: "wrap", columnGap: 1, alignItems: "center" }}
      >
        <Box
          sx={{
            flex: "1 1 120px",
            minWidth: 0,
            overflow: "hidden",
            textOverflow: "ellipsis",
            whiteSpace: "nowrap",
          }}
        >
          {url ? (
            <Link href={url} target="_blank" rel="noopener noreferrer" color="inherit">
              {name}
            </Link>
          ) : (
            name
          )}
        </Box>
        <Typography variant="caption" color="textSecondary" sx={{ width: 150 }}>
          {details}
        </Typography>
      </Box>
      <IconButton
        sx={{ width: targetSize(), height: targetSize() }}
        disabled={disabled}
        aria-label={intl.formatMessage({ id: "button.delete", defaultMessage: "Delete" })}
        onClick={onRemove}
      >
        <FaIcon icon="times" style={{ fontSize: 16 }} />
      </IconButton>
    </Stack>
  );
}
