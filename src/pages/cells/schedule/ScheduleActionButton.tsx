/*
 * Draws a filled button with an icon before its translated label.
 */
import { Button, type ButtonProps } from "@mui/material";
import { FormattedMessage, type MessageDescriptor } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";

type ScheduleActionButtonProps = Pick<ButtonProps, "color" | "onClick"> & {
  icon: string;
  label: MessageDescriptor;
};

/**
 * What is left in button is spread last; its type names only color and onClick, so the variant
 * stays as set here.
 */
export default function ScheduleActionButton({ icon, label, ...button }: ScheduleActionButtonProps) {
  return (
    <Button variant="contained" startIcon={<FaIcon icon={icon} />} {...button}>
      <FormattedMessage {...label} />
    </Button>
  );
}
