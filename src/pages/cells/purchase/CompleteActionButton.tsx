/*
 * Shows a button that runs the configured menu entry through BehaviorRunner, handing it the
 * router's navigate function. Without options or without a complete entry it renders nothing, so
 * callers can place it without checking first.
 */
import { Button } from "@mui/material";
import { useNavigate } from "react-router";
import type { MenuEntry } from "../../../shell/routes/MenuEntry";
import { BehaviorRunner } from "../../behaviors/BehaviorRunner";

export type CompletionOptions = { complete?: MenuEntry };
type CompleteActionButtonProps = { options?: CompletionOptions; className?: string; label: string };

/** Leads on from the last screen of a purchase, where the org says where to. */
export default function CompleteActionButton({ options, className, label }: CompleteActionButtonProps) {
  const navigate = useNavigate();
  const action = options?.complete;
  if (!action) return null;
  return (
    <Button
      variant="contained"
      className={className}
      onClick={() => BehaviorRunner.runAction(action, navigate)}
    >
      {label}
    </Button>
  );
}
