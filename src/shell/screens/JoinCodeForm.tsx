import { Alert, Box, Button, TextField, Typography } from "@mui/material";
import { type FormEvent, type ReactNode, useState } from "react";
import { FormattedMessage } from "react-intl";
import { ensureThere } from "../../core/saving/ensure";
import { followMembership } from "../../core/server/membership";
import { SessionService } from "../../core/server/SessionService";
import { Log } from "../../core/support/Log";
import { untilListed } from "../../core/support/timing/lateLists";
import { type StepAction, StepActionRunner } from "../../pages/behaviors/StepActionRunner";
import { failureText } from "../../ui/loading/failureText";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import RichTextView from "../../ui/text/RichTextView";
import { type JoinCode, JoinCodeService } from "./JoinCodeService";
import { normalizeJoinCode } from "./joinCode";

type Props = {
  onComplete: (orgId: string) => void;
  /** What else happens when somebody has joined. */
  behavior?: StepAction[];
  joinText?: ReactNode;
  joinSuccess?: ReactNode;
  /** Completes as soon as the person has joined. */
  autoConfirm?: boolean;
};

/** Shows the code as it counts, with the caret where it was, and answers it. */
function settle(field: HTMLInputElement): string {
  const caret = normalizeJoinCode(field.value.slice(0, field.selectionStart ?? undefined)).length;
  field.value = normalizeJoinCode(field.value);
  field.setSelectionRange(caret, caret);
  return field.value;
}

/** An org that somebody has just joined can't be opened before it is listed. */
const followJoining = (orgId: string | null | undefined): Promise<unknown> =>
  untilListed(
    followMembership,
    () => !orgId || SessionService.Instance.getOrgList().some(({ id }) => id === orgId),
  );

/** Takes a code, shows the invitation behind it and joins its org. */
export default function JoinCodeForm({ onComplete, behavior, joinText, joinSuccess, autoConfirm }: Props) {
  const [code, setCode] = useState<string>();
  const [invite, setInvite] = useState<JoinCode>();
  const [busy, setBusy] = useState(false);
  const [joined, setJoined] = useState(false);
  const [error, setError] = useState<ReactNode>();
  const disabled = busy || code === undefined;

  const run = async (step: () => Promise<void>) => {
    setBusy(true);
    setError(undefined);
    try {
      await step();
    } catch (failure) {
      Log.error(failure);
      setError(failureText(failure));
    } finally {
      setBusy(false);
    }
  };

  const handleType = (typed: string) => {
    setCode(typed);
    setError(undefined);
  };

  const complete = () => onComplete(invite?.orgId ?? "");

  const handleCheck = (event: FormEvent) => {
    event.preventDefault();
    const settled = normalizeJoinCode(code ?? "");
    if (!settled || busy) return;
    run(async () => {
      const { data } = await JoinCodeService.Instance.checkCode(settled);
      // Whoever has gone on typing meanwhile joins by what the invitation belongs to.
      if (data?.checkJoinCode) setCode(settled);
      setInvite(data?.checkJoinCode ?? undefined);
      if (!data?.checkJoinCode) {
        setError(<FormattedMessage id="join.error" defaultMessage="No match for code, please try again" />);
      }
    });
  };

  const handleJoin = () =>
    run(async () => {
      await ensureThere(
        () => JoinCodeService.Instance.subscribeCode(normalizeJoinCode(code ?? "")),
        followMembership,
      );
      // The person is in, whatever becomes of these. Whoever leaves the page now has told the org what it asked.
      const told = StepActionRunner.runList("post", behavior, { code: invite?.code, invite });
      await Promise.all([told.catch(Log.error), followJoining(invite?.orgId).catch(Log.error)]);
      setJoined(true);
      if (autoConfirm) complete();
    });

  return (
    <Box aria-busy={busy}>
      <LoadingSpinner sending={busy} />
      {!invite && (
        <Box component="form" onSubmit={handleCheck}>
          <TextField
            fullWidth
            autoFocus
            value={code ?? ""}
            label={joinText ?? <FormattedMessage id="join.label" defaultMessage="Enter code" />}
            onChange={({ target, nativeEvent }) => {
              // A keyboard that still composes a word writes it once more behind another text.
              const isComposing = (nativeEvent as InputEvent).isComposing;
              handleType(isComposing ? target.value : settle(target as HTMLInputElement));
            }}
            onCompositionEnd={({ target }) => handleType(settle(target as HTMLInputElement))}
            slotProps={{
              htmlInput: {
                autoCorrect: "off",
                autoCapitalize: "off",
                autoComplete: "off",
                spellCheck: false,
                style: { fontSize: 22, letterSpacing: "0.1em" },
              },
            }}
          />
          <Box sx={{ display: "flex", justifyContent: "flex-end", mt: 2 }}>
            <Button type="submit" variant="contained" disabled={disabled}>
              <FormattedMessage id="button.send" defaultMessage="Send" />
            </Button>
          </Box>
        </Box>
      )}
      {invite && !joined && (
        <>
          <Typography component="h2" variant="h2" gutterBottom>
            {invite.description || invite.name}
          </Typography>
          <RichTextView text={invite.terms ?? ""} />
          <Box sx={{ textAlign: "center", mt: 3 }}>
            <Button variant="contained" size="large" disabled={disabled} onClick={handleJoin}>
              <FormattedMessage id="button.join" defaultMessage="Join" />
            </Button>
          </Box>
        </>
      )}
      {joined && (
        <Box sx={{ textAlign: "center" }}>
          <Typography component="h2" variant="h2" sx={{ mb: 3 }}>
            {joinSuccess ?? <FormattedMessage id="join.joined" defaultMessage="You have joined!" />}
          </Typography>
          <Button variant="contained" size="large" onClick={complete}>
            <FormattedMessage id="join.finish" defaultMessage="Finish" />
          </Button>
        </Box>
      )}
      {error && (
        <Alert severity="error" sx={{ mt: 2 }}>
          {error}
        </Alert>
      )}
    </Box>
  );
}
