/*
 * Joins the number, the keypad and the call buttons to the one VoipPhone, whose status decides
 * what is shown and what a key does. While idle, keys edit the number; during a call they are
 * tones. The dialler holds only what belongs to the screen, whereas the call itself lives in
 * VoipPhone and is read through its store. Its hooks also lock the menu, refresh the connection
 * text and switch the proximity sensor for as long as they are needed.
 */
import { useEffect, useRef, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { DomUtils } from "../../core/support/platform/DomUtils";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useStore } from "../../core/support/state/Store";
import type { DialCodeRow } from "../../ui/forms/CountryCodes";
import { useLastingState } from "../../ui/layout/thrownPage";
import CallButtons from "./CallButtons";
import { CallCommand } from "./CallCommand";
import { CallState } from "./CallStateMachine";
import CountryCodeLine from "./CountryCodeLine";
import DialKeypad from "./DialKeypad";
import DialNumberDisplay from "./DialNumberDisplay";
import { startNumber, withCountry, withKey, withoutLast } from "./dialledNumber";
import { useVoipPrice } from "./useVoipPrice";
import { VoipPhone } from "./VoipPhone";
import "./phone.css";

/**
 * Milliseconds between two looks at the connection text.
 */
const connectionCheck = 3000;
/** Who types tones doesn't notice at once that the far end hung up: that soon after one, a key is a tone still. */
const toneGap = 2000;

/** Places telephone calls, and shows the one that goes on. */
export default function PhoneScreen({ destination }: { destination?: string }) {
  // Another destination mounts a new Dialler, so the loudspeaker, keypad and tone state start
  // over.
  return <Dialler key={destination} destination={destination} />;
}

function Dialler({ destination }: { destination?: string }) {
  const { mobile } = AppContext.profile;
  const [number, setNumber] = useLastingState("dialled number", startNumber(destination, mobile));
  const [isSpeaker, setSpeaker] = useState(false);
  const [isKeypad, setKeypad] = useState(false);
  const call = useCall();
  const { status } = call;
  const isIdle = status === CallState.Idle;
  // The typed number as it would be called; the field goes on showing what was typed until connect
  // stores this one.
  const complete = startNumber(number.shown, mobile);
  // The country is that of the number that would be called, whose price stands beside it.
  const { shown, country } = isIdle ? { ...complete, shown: number.shown } : startNumber(call.number);
  // Minus infinity makes the gap before the first tone infinite, so the first key of an idle
  // dialler edits the number.
  const lastTone = useRef(Number.NEGATIVE_INFINITY);
  const connection = useConnectionText();
  useProximity();

  const price = useVoipPrice(complete.shown);
  const handleKey = (key: string) => {
    // With a tone at 10000 ms and a hang-up at 10500, a key at 11500 is 1500 after the tone and
    // still counts as one. It moves lastTone to 11500, so a key at 13600, 2100 later, edits the
    // number again.
    const isTone = !isIdle || performance.now() - lastTone.current < toneGap;
    if (isTone) lastTone.current = performance.now();
    else setNumber(withKey(number, key));
    // A tone key in another state is swallowed: it neither changes the number nor is sent.
    if (status === CallState.Connected) VoipPhone.Instance.sendDigits(key === "∗" ? "*" : key);
  };
  const connect = () => {
    // Stored before the call, so that the idle dialler shows the completed number afterwards.
    setNumber(complete);
    void VoipPhone.Instance.call(complete.shown);
  };
  // The record must have an entry for each command, so a new one without an action doesn't
  // compile.
  const commands: Record<CallCommand, () => void> = {
    [CallCommand.Connect]: connect,
    [CallCommand.Disconnect]: () => VoipPhone.Instance.hangup(),
    [CallCommand.Speaker]: () => {
      // Both lines negate the value of this render, as setSpeaker takes effect only with the next
      // one.
      setSpeaker(!isSpeaker);
      NativeBridge.setAudioOutput(!isSpeaker);
    },
    [CallCommand.Keypad]: () => setKeypad(!isKeypad),
  };
  return (
    <div className="dialler" style={{ height: LayoutMetrics.calcHeight(135) }}>
      <div className="dial-line">
        <CountryCodeLine
          country={country}
          price={price}
          status={status}
          onUpdate={(country: DialCodeRow) => setNumber(withCountry(number, country))}
        />
        <span className="text-muted">{connection}</span>
      </div>
      <DialNumberDisplay number={shown} status={status} onBackspace={() => setNumber(withoutLast(number))} />
      <DialKeypad status={status} isKeypad={isKeypad} onKey={handleKey} />
      <CallButtons
        status={status}
        number={shown}
        isSpeaker={isSpeaker}
        isKeypad={isKeypad}
        onCommand={(command) => commands[command]()}
      />
    </div>
  );
}

/** During a call the menu is locked, so that a cheek doesn't leave the dialler. */
function useCall() {
  const call = useStore(VoipPhone.Instance.running);
  const isLocked = call.status !== CallState.Idle && call.status !== CallState.Error;
  useEffect(() => {
    // The cleanup unlocks the menu both when the call ends and when the dialler goes away in the
    // middle of it.
    if (!isLocked) return;
    DomUtils.applyClass("MobileMenu", "fully-disabled");
    return () => DomUtils.removeClass("MobileMenu", "fully-disabled");
  }, [isLocked]);
  // Runs at unmount alone. A call that still waits to be dialled is dropped then; a connected one
  // goes on.
  useEffect(() => () => VoipPhone.Instance.leave(), []);
  return call;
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
