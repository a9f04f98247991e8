import { Typography } from "@mui/material";
import type { ReactNode } from "react";

type FieldCaptionProps = {
  id?: string;
  /** The input that it names. */
  htmlFor?: string;
  children: ReactNode;
};

/** The label above a widget that has no box of its own to carry one. */
export default function FieldCaption({ id, htmlFor, children }: FieldCaptionProps) {
  return (
    <Typography
      id={id}
      variant="caption"
      color="textSecondary"
      {...(htmlFor ? { component: "label", htmlFor } : { component: "div" })}
      sx={{ display: "block", mb: 1 }}
    >
      {children}
    </Typography>
  );
}
