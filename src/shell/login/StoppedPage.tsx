import { Box, Stack, Typography } from "@mui/material";
import type { ReactNode } from "react";
import FaIcon from "../../ui/icons/FaIcon";

/** A sign-in that can't go on by itself: what happened, and what the person can do. */
export default function StoppedPage({
  icon,
  text,
  children,
}: {
  icon: string;
  text: ReactNode;
  children: ReactNode;
}) {
  return (
    <Box sx={{ textAlign: "center", py: 2 }}>
      <Box sx={{ color: "text.disabled", fontSize: 40, lineHeight: 1, mb: 2 }}>
        <FaIcon icon={icon} />
      </Box>
      <Box role="alert" sx={{ mb: 3 }}>
        <Typography component="h1">{text}</Typography>
      </Box>
      <Stack direction="row" spacing={1.5} sx={{ justifyContent: "center" }}>
        {children}
      </Stack>
    </Box>
  );
}
