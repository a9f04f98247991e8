/*
 * Draws the twelve keys and reports a press as the key's text, not as a digit or tone. While the
 * keys are hidden their cells stay, so the grid keeps its twelve places.
 */
import { CallState } from "./CallStateMachine";
import { pressAtOnce } from "./pressAtOnce";

type DialKeypadProps = { status: CallState; isKeypad: boolean; onKey: (key: string) => void };

/**
 * The star is the sign ∗, not the keyboard's asterisk, so it has to be translated before it is
 * sent as a tone.
 */
const keys: readonly [key: string, caption: string][] = [
  ["1", "\u00a0"],
  ["2", "ABC"],
  ["3", "DEF"],
  ["4", "GHI"],
  ["5", "JKL"],
  ["6", "MNO"],
  ["7", "PQRS"],
  ["8", "TUV"],
  ["9", "WXYZ"],
  ["∗", ""],
  ["0", "+"],
  ["#", ""],
];

export default function DialKeypad({ status, isKeypad, onKey }: DialKeypadProps) {
  const isShown = status === CallState.Idle || isKeypad;
  return (
    <div className="dial-keypad" dir="ltr">
      {keys.map(([key, caption]) => (
        <div key={key} className="dial-cell">
          {isShown && (
            <button type="button" className="plain-button dial-key" {...pressAtOnce(() => onKey(key))}>
              {key}
              <small aria-hidden>{caption}</small>
            </button>
          )}
        </div>
      ))}
    </div>
  );
}
