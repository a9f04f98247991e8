/*
 * Takes the code that a person has received and lets them submit it or ask for another one. The
 * text is kept by the caller: typing goes out through update and comes back as code, submitting
 * calls next, and the link calls sendAgain. The remaining props go on to LoginStep unchanged; of
 * these, the form itself reads only busy, to lock the field and the link.
 */
import { LinearProgress, Typography } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import { digitsOf } from "../../core/support/numbers/plainDigits";
import TextLink from "../../ui/buttons/TextLink";
import LoginField from "./LoginField";
import LoginStep, { type LoginStepProps } from "./LoginStep";

type Props = LoginStepProps & {
  /**
   * The field shows exactly this text, so typing has no visible effect unless the caller stores
   * what update passes on.
   */
  code: string;
  /** The code that was sent last was wrong. */
  error?: boolean;
  update: (code: string) => void;
  next: () => void;
  sendAgain: () => void;
};

/**
 * Compared with what digitsOf finds in the text, not with the length of the text itself; five or
 * seven digits both keep the button disabled.
 */
const codeLength = 6;

export default function ProvideCodeForm({ code, error, update, next, sendAgain, ...state }: Props) {
  const { formatMessage } = useIntl();
  const { busy } = state;

  // With error set, the title speaks of the mismatch throughout, but the field is marked only
  // while it is empty. The first character of a new attempt therefore removes the mark and leaves
  // the title.
  return (
    <LoginStep
      {...state}
      title={<FormattedMessage id={error ? "provide-code.no-match" : "provide-code.please-enter"} />}
      submit={{ id: "button.next", text: "Next", disabled: digitsOf(code).length !== codeLength }}
      onSubmit={next}
    >
      {!busy && <LinearProgress color="secondary" aria-hidden sx={{ height: 2 }} />}
      <LoginField
        id="code"
        autoFocus
        autoComplete="one-time-code"
        disabled={busy}
        error={error && code === ""}
        value={code}
        onChange={({ target }) => update(target.value)}
        inputProps={{
          "aria-label": formatMessage({ id: "provide-code.title" }),
          inputMode: "tel",
          pattern: "[0-9]*",
          min: "0",
          style: {
            fontSize: 28,
            lineHeight: "36px",
            height: 36,
            letterSpacing: "0.3em",
            textAlign: "center",
            fontVariantNumeric: "tabular-nums",
          },
        }}
      />
      <Typography color="textSecondary">
        <FormattedMessage id="provide-code.didnt-receive" />
        {"\u00a0"}
        <TextLink underline="always" disabled={busy} onClick={sendAgain}>
          <FormattedMessage id="provide-code.send-again" />
        </TextLink>
      </Typography>
    </LoginStep>
  );
}
