import { Box, ButtonBase, Typography } from "@mui/material";
import { useEffect } from "react";
import FaIcon from "../../../ui/icons/FaIcon";
import Icon from "../../../ui/icons/Icon";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";

/** Several of a few choices, each with its icon. */
export default function IconMultiCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  const { list = {}, orient = "tiles" } = component.$capture ?? {};
  const named = (component.enum ?? []).filter((choice) => Object.hasOwn(list, String(choice)));
  // Documents of earlier versions have only the list, or beside it what another kind of field offered.
  const choices = named.length > 0 ? named : Object.keys(list);
  const chosen = Array.isArray(value) ? value : [];
  const isTiled = orient === "tiles";

  // Choices that no longer apply must not be stored. Only locking clears them, not each later change.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    if (disabled && value) onChange(false);
  }, [disabled]);

  const toggle = (choice: unknown) =>
    onChange(chosen.includes(choice) ? chosen.filter((other) => other !== choice) : [...chosen, choice]);

  return (
    <CaptureGroup title={component.title}>
      <Box sx={isTiled ? { display: "flex", flexWrap: "wrap", gap: 1 } : { display: "grid", gap: 0.5 }}>
        {choices.map((choice) => {
          const entry = list[String(choice)];
          if (!entry) return null;
          const isChosen = chosen.includes(choice);
          const icon = <Icon icon={entry.icon} color={entry.color} style={{ fontSize: isTiled ? 28 : 20 }} />;
          const mark = <FaIcon icon={isChosen ? "fas fa-check" : "far fa-circle"} />;
          return (
            <ButtonBase
              key={String(choice)}
              aria-pressed={isChosen}
              disabled={disabled}
              onClick={() => toggle(choice)}
              sx={{
                borderRadius: "var(--radius)",
                border: 1,
                borderColor: isChosen ? "primary.main" : "divider",
                bgcolor: isChosen ? "action.selected" : undefined,
                "&:disabled": { opacity: 0.5 },
                ...(isTiled
                  ? { width: 96, flexDirection: "column", gap: 1, px: 0.5, py: 1.5 }
                  : { minHeight: 44, justifyContent: "flex-start", gap: 1.5, px: 1.5 }),
              }}
            >
              {isTiled ? icon : mark}
              {!isTiled && icon}
              <Typography
                component="span"
                variant={isTiled ? "caption" : "body1"}
                color={isTiled ? "textSecondary" : undefined}
                sx={{ overflowWrap: "anywhere" }}
              >
                {isTiled && <>{mark} </>}
                {entry.title}
              </Typography>
            </ButtonBase>
          );
        })}
      </Box>
    </CaptureGroup>
  );
}
