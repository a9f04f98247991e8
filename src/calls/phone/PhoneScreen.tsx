import { useEffect, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { DomUtils } from "../../core/support/DomUtils";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import type { DialCodeRow } from "../../ui/forms/CountryCodes";
import CallButtons from "./CallButtons";
import { CallCommand } from "./CallCommand";
import { CallState, CallStateMachine } from "./CallStateMachine";
import CountryCodeLine from "./CountryCodeLine";
import DialKeypad from "./DialKeypad";
import DialNumberDisplay from "./DialNumberDisplay";
import { startNumber, withCountry, withKey, withoutLast } from "./dialledNumber";
import { useVoipPrice } from "./useVoipPrice";
import { VoipPhone } from "./VoipPhone";
import "./phone.css";

const connectionCheck = 3000;

/** Places telephone calls. A call goes on when the dialler is left. */
export default function PhoneScreen({ destination }: { destination?: string }) {
  return <Dialler key={destination} destination={destination} />;
}

function Dialler({ destination }: { destination?: string }) {
  const [number, setNumber] = useState(() => startNumber(destination));
  const [isSpeaker, setSpeaker] = useState(false);
  const [isKeypad, setKeypad] = useState(false);
  const status = useCallStatus();
  const connection = useConnectionText();
  const { price, schedule } = useVoipPrice(number.shown);
  useProximity();

  const change = (next: typeof number) => {
    setNumber(next);
    schedule(next.shown);
  };
  const handleKey = (key: string) => {
    if (status === CallState.Connected) VoipPhone.Instance.sendDigits(key === "∗" ? "*" : key);
    else change(withKey(number, key));
  };
  const commands: Record<CallCommand, () => void> = {
    [CallCommand.Connect]: () => void VoipPhone.Instance.call(number.shown),
    [CallCommand.Disconnect]: () => VoipPhone.Instance.hangup(),
    [CallCommand.Speaker]: () => {
      setSpeaker(!isSpeaker);
      NativeBridge.setAudioOutput(!isSpeaker);
    },
    [CallCommand.Keypad]: () => setKeypad(!isKeypad),
  };
  return (
    <div className="dialler" style={{ height: LayoutMetrics.calcHeight(135) }}>
      <div className="dial-line">
        <CountryCodeLine
          country={number.country}
          price={price}
          status={status}
          onUpdate={(country: DialCodeRow) => setNumber(withCountry(number, country))}
        />
        <span className="text-muted">{connection}</span>
      </div>
      <DialNumberDisplay
        number={number.shown}
        status={status}
        onBackspace={() => change(withoutLast(number))}
      />
      <DialKeypad status={status} isKeypad={isKeypad} onKey={handleKey} />
      <CallButtons
        status={status}
        number={number.shown}
        isSpeaker={isSpeaker}
        isKeypad={isKeypad}
        onCommand={(command) => commands[command]()}
      />
    </div>
  );
}

/** During a call the menu is locked, so that a cheek doesn't leave the dialler. */
function useCallStatus(): CallState {
  const [status, setStatus] = useState<CallState>(CallState.Idle);
  useEffect(() => {
    let isShown = true;
    const unlock = () => DomUtils.removeClass("MobileMenu", "fully-disabled");
    const machine = new CallStateMachine(({ to }) => {
      if (!isShown) return;
      VoipPhone.Instance.lifecycle(to);
      if (to === CallState.Idle || to === CallState.Error) unlock();
      if (to === CallState.Connecting) DomUtils.applyClass("MobileMenu", "fully-disabled");
      setStatus(to);
    });
    VoipPhone.Instance.registerMachine(machine);
    return () => {
      isShown = false;
      unlock();
    };
  }, []);
  return status;
}

function useConnectionText(): string {
  const [text, setText] = useState(NativeBridge.connectionStatus);
  useEffect(() => {
    const timer = setInterval(() => setText(NativeBridge.connectionStatus()), connectionCheck);
    return () => clearInterval(timer);
  }, []);
  return text;
}

/** The screen is dark at the ear. */
function useProximity(): void {
  useEffect(() => {
    NativeBridge.enableProximity(true);
    return () => NativeBridge.enableProximity(false);
  }, []);
}
