import { Box, Stack, Typography } from "@mui/material";
import {
  type KeyboardEvent,
  type ReactNode,
  type SyntheticEvent,
  useId,
  useLayoutEffect,
  useRef,
} from "react";
import SubmitButton from "../../ui/buttons/SubmitButton";
import { hasSoftKeyboard } from "../../ui/focus/hasSoftKeyboard";
import { isFocusLost } from "../../ui/focus/lostFocus";
import { isComposing } from "../../ui/keyboard/isComposing";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";

/** What the sign-in page tells each of its forms. */
export type LoginStepProps = {
  /** The server is being asked. */
  busy: boolean;
  /** Somebody is signing in by hand, rather than the stored sign-in by itself. */
  interactive: boolean;
};

type Props = LoginStepProps & {
  title: ReactNode;
  children?: ReactNode;
  submit: { id: string; text: string; disabled?: boolean; hideIfKeyboard?: boolean };
  onSubmit: () => void;
};

/** The frame of every form of the sign-in: what is asked, the answer, and one button that goes on. */
export default function LoginStep({ busy, interactive, title, children, submit, onSubmit }: Props) {
  const form = useRef<HTMLFormElement>(null);
  const titleId = useId();

  // The button that led here is gone, and with it the focus: Enter goes on from here. A busy form's button takes none.
  useLayoutEffect(() => {
    if (busy || !isFocusLost(form.current)) return;
    const fields = hasSoftKeyboard() ? "" : "input:not([type=checkbox]), ";
    form.current?.querySelector<HTMLElement>(`${fields}button[type=submit]`)?.focus();
  }, [busy]);

  const handleSubmit = (event: SyntheticEvent) => {
    event.preventDefault();
    if (!busy) onSubmit();
  };
  // By itself a form ignores Enter while its button is disabled, or gives way to the soft keyboard.
  const handleKey = (event: KeyboardEvent) => {
    if (event.key !== "Enter") return;
    // Still held from the step before, it would press this one's button, too, before anybody has read what it asks.
    if (event.repeat) event.preventDefault();
    else if (event.target instanceof HTMLInputElement && !isComposing(event)) handleSubmit(event);
  };
  return (
    <Box
      component="form"
      ref={form}
      aria-labelledby={titleId}
      noValidate
      onSubmit={handleSubmit}
      onKeyDown={handleKey}
      aria-busy={busy}
      sx={{ "& .login-submit button": { width: "100%", minHeight: 48 } }}
    >
      <LoadingSpinner sending={busy} interactive={interactive} />
      <Stack spacing={2.5}>
        <Typography id={titleId} component="h1" variant="h1" sx={{ fontSize: "1.25rem", lineHeight: 1.4 }}>
          {title}
        </Typography>
        {children}
        <SubmitButton {...submit} disabled={busy || submit.disabled} webClassName="login-submit" />
      </Stack>
    </Box>
  );
}
