import { Button, Dialog, DialogActions, DialogContent, DialogContentText } from "@mui/material";
import { type ReactNode, useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import type { AdminEntity } from "./AdminEntity";
import type { EntityPage } from "./EntityPage";

type Draft = RecordDraft<AdminEntity>;

/** The draft, which asks before it saves what its page has a doubt about, and that question. */
export function useDoubt(
  given: Draft | undefined,
  doubt: EntityPage["doubt"],
): [Draft | undefined, ReactNode] {
  const [question, setQuestion] = useState<{ text: string; answer: (isSure: boolean) => void }>();
  const draft = useMemo(() => {
    if (!given || !doubt) return given;
    const save: Draft["save"] = async (changes) => {
      const text = doubt({ ...given.record, ...changes });
      const isSure = !text || (await new Promise<boolean>((answer) => setQuestion({ text, answer })));
      setQuestion(undefined);
      return isSure && given.save(changes);
    };
    return { ...given, save };
  }, [given, doubt]);
  const dialog = question && (
    <Dialog open maxWidth="xs" fullWidth onClose={() => question.answer(false)}>
      <DialogContent>
        <DialogContentText>{question.text}</DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button color="inherit" onClick={() => question.answer(true)}>
          <FormattedMessage id="button.save" defaultMessage="Save" />
        </Button>
        <Button variant="contained" autoFocus onClick={() => question.answer(false)}>
          <FormattedMessage id="dispatch.keep-editing" defaultMessage="Keep editing" />
        </Button>
      </DialogActions>
    </Dialog>
  );
  return [draft, dialog];
}
