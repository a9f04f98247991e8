import { Button } from "@mui/material";
import { useRef, useState, useSyncExternalStore } from "react";
import { FormattedMessage, type MessageDescriptor, useIntl } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchResponseKind } from "../../dispatch/record/DispatchResponseKind";
import { DispatchActionService } from "../../dispatch/service/DispatchActionService";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { tellIfRefused } from "../../dispatch/service/tellIfRefused";
import { DispatchDialogs } from "../../ui/embedded";
import OwnClicks from "../../ui/files/OwnClicks";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import ActionSheet from "../../ui/menus/ActionSheet";
import { useCardDialogs } from "../cards/CardDialogs";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";

type TaskResponseViewProps = { dispatch: Dispatch; className?: string };

const followSender = (changed: () => void) => dispatchSender.listen(changed);

/** What a dispatch asks of its readers: how many have answered, and the way to answer or to take it back. */
export default function TaskResponseView({ dispatch, className }: TaskResponseViewProps) {
  const [isSending, setSending] = useState(false);
  const place = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus();
  const { id, taskState: kind } = dispatch;
  // Nobody needs to write a second response while the first one waits for the line.
  const isOnItsWay = useSyncExternalStore(followSender, () =>
    dispatchSender.items.some(({ content }) => id && content.respondsTo === id),
  );
  if (!id || !kind) return null;

  const own = DispatchEventState.userEvent(dispatch, kind);
  const send = (change: Parameters<typeof tellIfRefused>[0]) => {
    setSending(true);
    // On a bad line the answer waits in the outbox, where it can be taken back.
    setTimeout(() => setSending(false), 1000);
    void tellIfRefused(change);
  };
  const respond = (payload?: string) => {
    // The button goes with the answer; whoever uses the keyboard goes on from here.
    place.current?.focus({ preventScroll: true });
    send(DispatchActionService.Instance.add(id, kind, payload));
  };
  const takeBack = () => {
    // "You" goes, too, and the closing sheet would give the focus back to it.
    focusNext(() => place.current, { preventScroll: true });
    send(DispatchActionService.Instance.remove(id, kind));
  };
  return (
    <OwnClicks>
      <div ref={place} tabIndex={-1} className={classNames("task-response", className)}>
        <TaskStatus
          dispatch={dispatch}
          kind={kind}
          answer={own && (own.payload || "yes")}
          isSending={isSending}
          onReset={takeBack}
        />
        {!own && <ResponseButtons dispatch={dispatch} disabled={isSending || isOnItsWay} respond={respond} />}
      </div>
    </OwnClicks>
  );
}

const counted: Record<string, { icon: string; payload?: string }[]> = {
  answer: [
    { icon: "fal fa-user-check", payload: "yes" },
    { icon: "fal fa-user-times", payload: "no" },
    { icon: "fal fa-user", payload: "undecided" },
  ],
  confirm: [{ icon: "fal fa-user-check" }],
  response: [{ icon: "fal fa-user-edit" }],
};

const answerIcons: Record<string, string> = { no: "fal fa-times", undecided: "fal fa-minus" };

const answerTexts: Record<string, MessageDescriptor> = {
  yes: { id: "dispatch.response.yes", defaultMessage: "Yes" },
  no: { id: "dispatch.response.no", defaultMessage: "No" },
  undecided: { id: "dispatch.response.undecided", defaultMessage: "Not sure" },
};

type AnswerIconProps = { icon: string; answer?: string; className?: string };

/** Is read out as the answer that it stands for. */
function AnswerIcon({ answer = "", ...icon }: AnswerIconProps) {
  const { formatMessage } = useIntl();
  const text = answerTexts[answer];
  if (!text) return <FaIcon {...icon} />;
  return (
    <span role="img" aria-label={formatMessage(text)}>
      <FaIcon {...icon} />
    </span>
  );
}

type StatusProps = {
  dispatch: Dispatch;
  kind: string;
  /** The person's own; nothing while they haven't answered. */
  answer?: string;
  isSending: boolean;
  onReset: () => void;
};

function TaskStatus({ dispatch, kind, answer, isSending, onReset }: StatusProps) {
  const [isResetShown, showReset] = useState(false);
  const { formatMessage } = useIntl();
  const events = DispatchEventState.eventFilter(dispatch, kind);
  return (
    <div className="task-status">
      {counted[kind]?.map(({ icon, payload }) => (
        <span key={icon}>
          <AnswerIcon icon={icon} answer={payload} className="text-muted" />{" "}
          {events.filter((event) => !payload || event.payload === payload).length}
        </span>
      ))}
      {answer && (
        <button
          type="button"
          className={classNames("plain-button own-response", isSending && "text-muted")}
          disabled={isSending}
          onClick={() => showReset(true)}
        >
          <FormattedMessage id="dispatch.response.you" defaultMessage="You" />{" "}
          <AnswerIcon
            icon={(kind === DispatchResponseKind.Answer && answerIcons[answer]) || "fal fa-check"}
            answer={answer}
          />
        </button>
      )}
      {isResetShown && (
        <ActionSheet
          show
          close={() => showReset(false)}
          opts={{
            title: formatMessage({ id: "dispatch.response.reset", defaultMessage: "Reset response?" }),
            buttons: [
              {
                id: "yes",
                label: formatMessage({ id: "dispatch.response.yes", defaultMessage: "Yes" }),
                fn: onReset,
              },
              { id: "no", label: formatMessage({ id: "dispatch.response.no", defaultMessage: "No" }) },
            ],
          }}
        />
      )}
    </div>
  );
}

type ButtonsProps = { dispatch: Dispatch; disabled: boolean; respond: (payload?: string) => void };

function ResponseButtons({ dispatch, disabled, respond }: ButtonsProps) {
  const { open, dialog } = useCardDialogs();
  const main = { variant: "contained", color: AppContext.actionColor as "primary", disabled } as const;
  const other = { variant: "outlined", color: "inherit", disabled } as const;
  const write = () =>
    open((close) => (
      <DispatchDialogs
        action={DispatchDisplayAction.New}
        dispatchOpts={{
          tracker: dispatch.taskTracker ?? undefined,
          user: AppContext.userId,
          linkedId: dispatch.id ?? undefined,
          rule: { respondsTo: dispatch.id },
        }}
        onClose={close}
      />
    ));
  switch (dispatch.taskState) {
    case DispatchResponseKind.Answer:
      return (
        <div className="task-buttons">
          <Button {...main} onClick={() => respond("yes")}>
            <FormattedMessage id="dispatch.response.yes" defaultMessage="Yes" />
          </Button>
          <Button {...other} onClick={() => respond("no")}>
            <FormattedMessage id="dispatch.response.no" defaultMessage="No" />
          </Button>
          <Button {...other} onClick={() => respond("undecided")}>
            <FormattedMessage id="dispatch.response.undecided" defaultMessage="Not sure" />
          </Button>
        </div>
      );
    case DispatchResponseKind.Confirm:
      return (
        <div className="task-buttons">
          <Button {...main} startIcon={<FaIcon icon="fal fa-check" />} onClick={() => respond()}>
            <FormattedMessage id="dispatch.response.confirm" defaultMessage="Confirm" />
          </Button>
        </div>
      );
    case DispatchResponseKind.Response:
      return (
        <div className="task-buttons">
          <Button {...main} startIcon={<FaIcon icon="fal fa-reply" />} onClick={write}>
            <FormattedMessage id="dispatch.response.start" defaultMessage="Start response" />
          </Button>
          {dialog}
        </div>
      );
    default:
      return null;
  }
}
