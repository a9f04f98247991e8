/*
 * Draws the buttons that fit the call's state and hands each press to the parent as a CallCommand.
 * Idle and error offer the call button, connecting a disabled one beside hang-up, and connected
 * offers hang-up with the loudspeaker and keypad switches. While disconnecting the row is empty,
 * so nothing can be pressed until the state changes. The component keeps no state: whether a
 * switch is on comes in as a prop.
 */
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import { CallCommand } from "./CallCommand";
import { CallState } from "./CallStateMachine";

type CallButtonsProps = {
  status: CallState;
  number: string;
  isSpeaker: boolean;
  isKeypad: boolean;
  onCommand: (command: CallCommand) => void;
};

/** What can be done with the call as it stands. */
export default function CallButtons({ status, number, isSpeaker, isKeypad, onCommand }: CallButtonsProps) {
  const { formatMessage } = useIntl();
  const call = formatMessage({ id: "phone.call", defaultMessage: "Call" });
  // The button holds nothing but an icon, so the label is what a screen reader has to go by.
  const draw = (command: CallCommand, label: string, icon: string, look: string, isDisabled = false) => (
    <button
      type="button"
      className={classNames("plain-button call-button", look)}
      aria-label={label}
      disabled={isDisabled}
      onClick={() => onCommand(command)}
    >
      <FaIcon icon={icon} />
    </button>
  );
  const hangUp = () =>
    draw(
      CallCommand.Disconnect,
      formatMessage({ id: "phone.hang-up", defaultMessage: "Hang up" }),
      "fas fa-phone-slash",
      "hang-up",
    );
  // Calling takes at least two characters: a lone "+" leaves the button disabled, "+4" enables it.
  return (
    <div className="call-buttons">
      {(status === CallState.Idle || status === CallState.Error) &&
        draw(CallCommand.Connect, call, "fas fa-phone", "call", number.length < 2)}
      {status === CallState.Connecting && (
        <>
          {draw(CallCommand.Connect, call, "fas fa-phone", "connecting", true)}
          {hangUp()}
        </>
      )}
      {status === CallState.Connected && (
        <>
          {hangUp()}
          {draw(
            CallCommand.Speaker,
            isSpeaker
              ? formatMessage({ id: "phone.earpiece", defaultMessage: "Earpiece" })
              : formatMessage({ id: "phone.speaker", defaultMessage: "Loudspeaker" }),
            isSpeaker ? "fas fa-mobile-alt" : "fas fa-volume-up",
            "tool",
          )}
          {draw(
            CallCommand.Keypad,
            isKeypad
              ? formatMessage({ id: "phone.hide-keypad", defaultMessage: "Hide keypad" })
              : formatMessage({ id: "phone.show-keypad", defaultMessage: "Keypad" }),
            isKeypad ? "fas fa-arrow-left" : "fas fa-th",
            "tool",
          )}
        </>
      )}
    </div>
  );
}
