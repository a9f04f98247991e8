import { Button } from "@mui/material";
import type { ReactNode } from "react";

type Props = { label?: string; price: ReactNode; disabled?: boolean; onClick: () => void };

/** What it costs stands on it, whatever its label says. */
export default function ProductButton({ label, price, ...button }: Props) {
  return (
    <Button fullWidth variant="outlined" className="purchase-product" {...button}>
      <bdi>{label}</bdi> <strong>{price}</strong>
    </Button>
  );
}
