import { Box, Stack, Typography } from "@mui/material";
import { Tracker } from "../trackers/Tracker";
import { amountOf } from "./amountOf";
import type { DisplayProperty } from "./DisplayProperty";
import { ringColor } from "./ringColor";

/** How much of its maximum a value reaches, as a ring. */
export default function ValueRingChart({ property, value }: { property: DisplayProperty; value: unknown }) {
  const percentage =
    (amountOf(value ?? 0, property) / Number(Tracker.getAttr("displayChartMax", property))) * 100;
  const shown = Tracker.getAttr("displayChartShow", property);
  const text = shown === "value" ? String(value ?? "") : shown === "percentage" ? `${percentage}%` : "";
  const color = ringColor(String(Tracker.getAttr("displayChartColor", property)), percentage);
  return (
    <Stack direction="row" spacing={2} sx={{ alignItems: "center", my: 2 }}>
      <Box sx={{ position: "relative", width: 78, height: 78, flex: "none" }}>
        <svg viewBox="0 0 78 78" width="78" height="78" aria-hidden>
          <circle cx="39" cy="39" r="31" fill="none" stroke="var(--hairline)" strokeWidth="16" />
          <Box
            component="circle"
            cx="39"
            cy="39"
            r="31"
            fill="none"
            stroke={color}
            strokeWidth="16"
            pathLength="100"
            transform="rotate(-90 39 39)"
            strokeDasharray={`${Math.max(percentage, 0) || 0} 1000`}
            sx={{
              animation: "fill-ring 600ms ease-out",
              "@keyframes fill-ring": { from: { strokeDasharray: "0 1000" } },
            }}
          />
        </svg>
        <Box
          component="span"
          sx={{
            position: "absolute",
            inset: 16,
            display: "grid",
            placeItems: "center",
            overflow: "hidden",
            fontSize: text.length > 5 ? 10 : text.length > 3 ? 13 : 16,
            fontVariantNumeric: "tabular-nums",
          }}
        >
          {text}
        </Box>
      </Box>
      <div>
        <Typography variant="h3">
          <bdi>{property.title}</bdi>
        </Typography>
        {property.description && (
          <Typography color="textSecondary">
            <bdi>{property.description}</bdi>
          </Typography>
        )}
      </div>
    </Stack>
  );
}
