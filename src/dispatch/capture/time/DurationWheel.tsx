import { Box, ButtonBase } from "@mui/material";
import { useId, useState } from "react";
import { NativeSelector } from "../../../core/device/NativeSelector";
import { padNumber } from "../../../core/support/numbers/digits";
import { say } from "../../../locales/say";
import FieldCaption from "../../../ui/forms/FieldCaption";
import FaIcon from "../../../ui/icons/FaIcon";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import { splitSeconds } from "./durations";
import { wheelColumn } from "./wheel";

const pad = (width: number) => (amount: number) => padNumber(amount, width);

/** The parts of a duration in the order in which they are shown. */
const allParts = [
  { name: "hh", caption: "HR", seconds: 3600, text: String, column: wheelColumn(36, String) },
  { name: "mm", caption: "    MIN", seconds: 60, text: pad(2), column: wheelColumn(60, pad(2)) },
  { name: "ss", caption: "    SEC", seconds: 1, text: pad(2), column: wheelColumn(60, pad(2)) },
  { name: "ms", caption: "    MS", seconds: 0, text: pad(3), column: wheelColumn(1000, pad(3)) },
];
const minutesAlone = wheelColumn(360, pad(2));

/** A duration chosen in the phone's own wheel. */
export default function DurationWheel({ component, value, onChange, disabled }: CaptureControlProps) {
  const caption = useId();
  const shown = useId();
  // Milliseconds are chosen and shown, but not stored.
  const [milliseconds, setMilliseconds] = useState(0);
  const names = (component.$capture?.format || "hh:mm:ss").split(":");
  const parts = allParts.filter(({ name }) => names.includes(name));
  const stored = parts.filter(({ seconds }) => seconds > 0);
  const amounts = splitSeconds(
    value,
    stored.map(({ seconds }) => seconds),
  );
  const texts = parts.map(({ text }, position) => text(amounts[position] ?? milliseconds));

  function openWheel() {
    const columns = parts.map(({ name, column, text }, position) => {
      const usual = name === "mm" && !names.includes("hh") ? minutesAlone : column;
      // The wheel begins at 0 where it lacks the stored amount, and would take that away.
      const amount = amounts[position] ?? 0;
      return amount < usual.length ? usual : wheelColumn(amount + 1, text);
    });
    const captions = parts.map((part) => part.caption).join("");
    const isPair = parts.length === 2;
    NativeSelector.show(
      {
        items: isPair ? [...columns, wheelColumn(1, () => captions)] : columns,
        title: isPair ? say("time.title", "Time") : captions,
        defaultItems: { ...texts },
        theme: "dark",
        wrapWheelText: true,
      },
      (chosen: { index: number }[]) => {
        setMilliseconds(names.includes("ms") ? chosen[parts.length - 1]!.index : 0);
        onChange(stored.reduce((sum, { seconds }, position) => sum + seconds * chosen[position]!.index, 0));
      },
      () => {},
    );
  }

  return (
    <div>
      <FieldCaption id={caption}>{titleOf(component)}</FieldCaption>
      <ButtonBase
        id={shown}
        aria-labelledby={`${caption} ${shown}`}
        disabled={disabled}
        onClick={openWheel}
        sx={{ minHeight: 44, gap: 1, font: "inherit", fontSize: "1.25rem", "& small": { fontSize: "0.7em" } }}
      >
        <FaIcon icon="far fa-stopwatch" />
        <Box component="span" sx={{ fontVariantNumeric: "tabular-nums" }}>
          {parts.map(({ name }, position) => {
            const text = texts[position];
            if (name === "hh")
              return (
                <span key={name}>
                  {text}
                  <small>h</small>{" "}
                </span>
              );
            if (name === "mm")
              return (
                <span key={name}>
                  {text}
                  {names.includes("ss") && " : "}
                </span>
              );
            return (
              <small key={name}>
                {name === "ms" && "."}
                {text}
              </small>
            );
          })}
        </Box>
      </ButtonBase>
    </div>
  );
}
