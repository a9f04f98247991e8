/*
 * Shows the cell's title above one large button that starts a scan through the native bridge. The
 * button holds only an icon, so its translated aria-label is what gives it a name for screen
 * readers.
 */
import { Button } from "@mui/material";
import { useIntl } from "react-intl";
import { NativeBridge } from "../../../core/device/NativeBridge";
import FaIcon from "../../../ui/icons/FaIcon";
import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";

/** Opens the scanner of the phone's shell. */
export default function MarkupQR({ cell }: CellProps) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CellTitle cell={cell} />
      <Button
        variant="outlined"
        size="large"
        aria-label={formatMessage({ id: "page.scan", defaultMessage: "Scan a code" })}
        sx={{ fontSize: 40, p: 2 }}
        onClick={() => NativeBridge.scanBarcode(() => {})}
      >
        <FaIcon icon="far fa-qrcode" />
      </Button>
    </>
  );
}
