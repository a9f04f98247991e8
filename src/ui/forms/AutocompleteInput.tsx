import { Autocomplete, Box, Typography } from "@mui/material";
import { type ReactNode, useMemo, useState } from "react";
import { Platform } from "../../core/support/platform/Platform";
import { compareText, searchable, searchFor } from "../../core/support/texts/texts";
import FieldInput, { fieldSize } from "./FieldInput";
import { useSuggestions } from "./useSuggestions";

/** Orgs also write numbers, as the calories of a dish. */
export type AutocompleteValue = { label: string; value: string | number; $schema: "simple" };

type Entry = readonly [label: string, value: string | number];

export type AutocompleteInputProps = {
  entries: readonly Entry[];
  value?: Partial<AutocompleteValue> | null;
  onChange: (value: AutocompleteValue) => void;
  placeholder?: string;
  autoFocus?: boolean;
  title?: ReactNode;
  /** Text of the entry that leads to free text. */
  addCustom?: string;
  singleLine?: boolean;
  width?: number | string;
  limit?: number;
};

const custom = Symbol("custom");
type Option = Entry | typeof custom;

/** Chooses from a long list by typing, or takes a text that is not in it. */
export default function AutocompleteInput(props: AutocompleteInputProps) {
  const { entries, value, onChange, placeholder, autoFocus, title, addCustom, singleLine, width, limit } =
    props;
  const sorted = useMemo(() => sortValues(entries), [entries]);
  const givenBy = (label: string) => `${entries.length}:${label}`;
  const given = givenBy(value?.label ?? "");
  const [seen, setSeen] = useState<string>();
  const [mode, setMode] = useState<"list" | "free" | "asked">("list");
  const selection = value?.label ?? "";
  const [typed, setTyped] = useState(selection);
  const [lastTyped, setLastTyped] = useState("");
  const [taken, setTaken] = useState(selection);
  const opening = useSuggestions();

  if (given !== seen || selection !== taken) {
    const chosen = String(value?.value ?? "");
    const isOwn = chosen !== "" && !entries.some(([, known]) => String(known) === chosen);
    setSeen(given);
    setTaken(selection);
    if (given !== seen) setMode(!isOwn ? "list" : mode === "asked" ? "asked" : "free");
    // The list can come while somebody types, and then there is no choice yet. One that was taken back leaves no text.
    if (selection || taken) setTyped(isOwn ? chosen : selection);
  }

  const report = (label: string, chosen: Entry[1] = label) =>
    onChange({ label, value: chosen, $schema: "simple" });

  if (mode !== "list") {
    return (
      <FieldInput
        label={title}
        placeholder={placeholder}
        autoFocus={mode === "asked"}
        value={typed}
        onChange={({ target }) => {
          setTyped(target.value);
          // Typing past the name of an entry ("Lunge deep") doesn't bring the list back under the cursor.
          setSeen(givenBy(target.value));
          report(target.value);
        }}
        onBlur={({ target }) => {
          setSeen(undefined);
          const known = findEntry(sorted, target.value);
          if (known) return choose(known);
          // What was typed in the list and is left as it stands was never reported.
          const isTakenOver = mode === "asked" && target.value === lastTyped;
          if (isTakenOver && lastTyped && lastTyped !== selection) report(lastTyped);
        }}
      />
    );
  }

  // On a wide screen the card is as wide as the input, unless somebody wants it otherwise.
  const cardWidth = width ?? (Platform.isWeb ? undefined : "calc(100vw - 50px)");
  // A list of thousands would take seconds to open.
  const suggestions = getSuggestions(sorted, typed === selection ? "" : typed, limit).slice(0, limit);

  function leaveList(next: "free" | "asked", marked?: Entry) {
    if (typed === selection) return;
    const known = findEntry(sorted, typed) ?? marked;
    if (known) return choose(known);
    setMode(next);
    report(typed);
  }

  function choose([label, chosen]: Entry) {
    setTyped(label);
    setLastTyped("");
    report(label, chosen);
  }

  return (
    <Autocomplete<Option, false, true, true>
      freeSolo
      size={fieldSize()}
      disableClearable
      autoHighlight={!addCustom}
      {...opening}
      // The next word replaces what was chosen; a second tap goes into it.
      selectOnFocus
      options={addCustom ? [custom, ...suggestions] : suggestions}
      filterOptions={(options) => options}
      getOptionLabel={(option) =>
        typeof option === "string" ? option : isCustom(option) ? typed : option[0]
      }
      getOptionKey={(option) => (typeof option === "string" ? option : isCustom(option) ? "" : option[1])}
      inputValue={typed}
      onInputChange={(_, text, reason) => {
        if (reason !== "input") return;
        setLastTyped(text);
        setTyped(text);
      }}
      onChange={({ target }, option) => {
        // Who presses Enter takes the suggestion that is marked, or stays in the field.
        if (typeof option === "string") {
          const isMarked = !addCustom && (target as Element).getAttribute("aria-expanded") === "true";
          return leaveList("asked", isMarked ? suggestions[0] : undefined);
        }
        if (isCustom(option)) {
          setTyped(lastTyped || String(value?.value ?? ""));
          return setMode("asked");
        }
        choose(option);
      }}
      onBlur={() => leaveList("free")}
      slotProps={{ popper: { ...(cardWidth && { style: { width: cardWidth } }), placement: "bottom-start" } }}
      renderOption={({ key, ...option }, entry) => (
        <Box component="li" key={key} {...option}>
          {isCustom(entry) ? (
            <Typography color={suggestions.length ? "textSecondary" : "success"}>{addCustom}</Typography>
          ) : (
            <div>
              <Typography sx={{ fontWeight: entry[0] === selection ? "bold" : undefined }}>
                {entry[0]}
              </Typography>
              {!singleLine && <Typography variant="caption">{entry[1]}</Typography>}
            </div>
          )}
        </Box>
      )}
      renderInput={(input) => (
        <FieldInput {...input} label={title} placeholder={placeholder} autoFocus={autoFocus} />
      )}
    />
  );
}

function isCustom(option: Option): option is typeof custom {
  return option === custom;
}

export function sortValues(entries: readonly Entry[]): Entry[] {
  return [...entries].sort(([a], [b]) => compareText(a, b));
}

/**
 * The entries whose label or value holds the typed text; all of them while nothing is typed. Those that are written like
 * it come first: "æg" means "Æg", and many others have "ag".
 */
export function getSuggestions(sorted: readonly Entry[], typed: string, limit = 20): readonly Entry[] {
  const written = typed.trim().toLowerCase();
  if (!written) return sorted;
  const heldBy = (isFound: (text: string) => boolean) =>
    sorted.filter((entry) => entry.some((text) => isFound(String(text))));
  const asWritten = heldBy((text) => text.toLowerCase().includes(written));
  return [...new Set([...asWritten, ...heldBy(searchFor(typed))])].slice(0, limit);
}

/** As written, whichever apostrophe a phone sets. */
const written = (text: string) => text.trim().toLowerCase().replace(/[‘’]/g, "'");

/** Somebody who types an entry in full means that entry. They may leave out its accents, but "Bär" is no "Bar". */
function findEntry(entries: readonly Entry[], typed: string): Entry | undefined {
  const findBy = (plain: (text: string) => string) => {
    const sought = plain(typed);
    return (
      entries.find(([label]) => plain(label) === sought) ??
      entries.find(([, value]) => plain(String(value)) === sought)
    );
  };
  return findBy(written) ?? (searchable(typed) === written(typed) ? findBy(searchable) : undefined);
}
