/*
 * Draws a page on which the samples of each registered field kind can be tried out, followed by
 * forms with conditions, inputs that are used outside of forms, and the same samples as values to
 * read. When the module loads, the kind tables are flattened into named samples, and these names
 * become paths in one start document. FormGallery keeps that document in its state: a field gets
 * the whole of it together with its own path, and a change is written back at this path. The
 * sections for dependent fields and special inputs keep state of their own.
 */
import { Box, Paper, Stack, Typography } from "@mui/material";
import { type ReactNode, useState } from "react";
import { useClientOrg } from "../../core/server/useClientOrg";
import { setPath } from "../../core/support/documents/paths";
import AutocompleteInput, { type AutocompleteValue } from "./AutocompleteInput";
import ConditionalField from "./ConditionalField";
import ConfirmButton from "./ConfirmButton";
import ConfirmDeleteButton from "./ConfirmDeleteButton";
import { choiceKinds } from "./choice/choiceKinds";
import { dateKinds } from "./dates/dateKinds";
import { entityKinds } from "./entities/entityKinds";
import { FieldKind } from "./FieldKind";
import type { FieldKindRecord, FieldSample } from "./FieldKindRecord";
import FieldRows from "./FieldRows";
import type { FieldSpec } from "./FieldSpec";
import FieldValueDisplay from "./FieldValueDisplay";
import FormFieldList from "./FormFieldList";
import LengthInput from "./LengthInput";
import OptionSheetField from "./OptionSheetField";
import { readonlyKinds } from "./readonly/readonlyKinds";
import { structuredKinds } from "./structured/structuredKinds";
import { textKinds } from "./text/textKinds";
import { uploadKinds } from "./uploads/uploadKinds";
import WeightInput from "./WeightInput";

/**
 * These words are also top-level keys of `start`: a field's path is the state, a dot and the
 * sample's name. Renaming one here without renaming it there leaves its column without values.
 */
const states = ["empty", "filled", "disabled"] as const;
// Its paths start at the top of the document, so there can be but one.
const onlyFilled = states.slice(1, 2);
/**
 * One column on narrow screens and three from "md" on, one for each entry of `states`. The minimum
 * of 0 lets a column become narrower than its content, so that a wide widget can't push the others
 * aside.
 */
const columns = {
  display: "grid",
  gap: 2,
  gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "repeat(3, minmax(0, 1fr))" },
};

type Sample = FieldSample & { kind: string; name: string };
/**
 * Turns each table of kinds into a title and a flat list of samples. The name is the kind followed
 * by the sample's index within it, so the second sample of a kind "x" is called "x1". Names serve
 * as React keys and as path segments, so a kind listed in two groups would make two samples share
 * one value. `kind` and `name` come after the spread and win over members of the sample that are
 * called the same.
 */
const groups = Object.entries<Record<string, FieldKindRecord>>({
  Texts: textKinds,
  Choices: choiceKinds,
  Dates: dateKinds,
  "To read": readonlyKinds,
  "From the org": entityKinds,
  "Colours, lists and texts": structuredKinds,
  Files: uploadKinds,
}).map(([title, kinds]): [string, Sample[]] => [
  title,
  Object.entries(kinds).flatMap(([kind, { samples }]) =>
    samples.map((sample, index) => ({ ...sample, kind, name: `${kind}${index}` })),
  ),
]);
const samples = groups.flatMap(([, group]) => group);
/**
 * A sample without a value still gets its key here, holding undefined.
 */
const filled = Object.fromEntries(samples.map(({ name, value }) => [name, value]));
/**
 * The document before any edit. "filled" and "disabled" begin as the very same object, so both
 * columns show equal values; `setPath` has to leave its input unchanged, or an edit in one column
 * would show up in the other.
 */
const start = {
  variants: [{ handle: "short" }, { handle: "long" }],
  cycleCount: 3,
  empty: {},
  filled,
  disabled: filled,
};

/** Every kind of form field: empty, filled and disabled. */
export default function FormGallery() {
  const [document, setDocument] = useState<object>(start);
  // Builds on the state before it and not on the `document` of this render. Fields can store a
  // value by themselves in an effect, so several changes may arrive together, and with a captured
  // document the last one would discard the others.
  const change = (path: string, value: unknown) => setDocument((before) => setPath(before, path, value));
  // Files belong to something; here to the org.
  const org = useClientOrg();
  // In the fields, `sample.default` is handed on as `defaultValue` too. In the list of values to
  // read, `opts` is passed on only when it isn't an array: there an array holds the choices of a
  // field, while the display expects an object with settings such as `format` or `zone`.
  return (
    <Stack spacing={3} sx={{ py: 3, maxWidth: 1200, mx: "auto" }}>
      {groups.map(([title, group]) => (
        <Section key={title} title={title}>
          {group.map((sample) => (
            <Box key={sample.name} sx={columns}>
              {(sample.kind === FieldKind.GROUPING ? onlyFilled : states).map((state) => (
                <FieldRows key={state} sx={{ alignContent: "start" }}>
                  <ConditionalField
                    {...sample}
                    className=""
                    path={`${state}.${sample.name}`}
                    defaultValue={sample.default}
                    value={document}
                    disabled={state === "disabled"}
                    onChange={change}
                    parentId={org}
                  />
                </FieldRows>
              ))}
            </Box>
          ))}
        </Section>
      ))}
      <Section title="Fields that depend on others">
        <DependentFields />
      </Section>
      <Section title="Special inputs">
        <SpecialInputs />
      </Section>
      <Section title="Values to read">
        {samples.map(({ name, kind, value, opts }) => (
          <Box
            key={name}
            sx={{
              display: "grid",
              gridTemplateColumns: { xs: "100px minmax(0, 1fr)", md: "160px minmax(0, 1fr)" },
              gap: 2,
              overflowWrap: "anywhere",
            }}
          >
            <Typography color="textSecondary">{kind}</Typography>
            <div>
              <FieldValueDisplay
                display={kind}
                value={value}
                opts={Array.isArray(opts) || typeof opts !== "object" ? undefined : (opts as object)}
              />
            </div>
          </Box>
        ))}
      </Section>
    </Stack>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Paper variant="outlined" component="section" sx={{ p: 2 }}>
      <Typography variant="h6" component="h2" sx={{ mb: 2 }}>
        {title}
      </Typography>
      <Stack spacing={2.5}>{children}</Stack>
    </Paper>
  );
}

/**
 * Both conditions look at "schema". The minutes exist only while it is "timed". The notes have the
 * action "disable", so they stay visible and are merely locked while their condition fails, which
 * is when "link" is chosen.
 */
const dependentFields: FieldSpec[] = [
  {
    path: "schema",
    title: "Kind of lesson",
    kind: FieldKind.SELECT,
    opts: { lesson: "Lesson", timed: "Lesson with a timer", link: "Link" },
    default: "lesson",
  },
  {
    path: "minutes",
    title: "Minutes (with a timer only)",
    kind: FieldKind.NUMERIC,
    conditional: { left: "schema", right: "timed" },
  },
  {
    path: "notes",
    title: "Notes (not for links)",
    conditional: { left: "schema", right: "link", op: "not", action: "disable" },
  },
];

/**
 * Passes no `document` to FormFieldList, which therefore hands on the conditions as they are
 * written. With one, they would go through `hidesOnly` first, and the notes would no longer show
 * what "disable" does.
 */
function DependentFields() {
  const [document, setDocument] = useState<object>({});
  return (
    <Box sx={{ maxWidth: 560 }}>
      <FormFieldList
        form={dependentFields}
        data={document}
        onChange={(path, value) => setDocument((before) => setPath(before, path, value))}
      />
    </Box>
  );
}

const moods = [
  { value: "good", display: "Good", color: "green", icon: "far fa-smile" },
  { value: "tired", display: "Tired", color: "orange", icon: "far fa-frown" },
];

/**
 * Both length inputs share one state in centimetres. Typing in one moves the other along only
 * until that one has been typed in itself, because from then on it shows its own texts.
 */
function SpecialInputs() {
  const [weight, setWeight] = useState<number | undefined>(72.5);
  const [length, setLength] = useState<number | undefined>(180);
  const [found, setFound] = useState<AutocompleteValue>();
  const [mood, setMood] = useState<unknown>();
  // Any of the three delete buttons sets this, and nothing sets it back: the text "Deleted" stays
  // in place of the buttons until the component is mounted anew.
  const [isDeleted, setDeleted] = useState(false);
  return (
    <Box sx={columns}>
      <WeightInput value={weight} onChange={setWeight} />
      <LengthInput value={length} onChange={setLength} />
      <LengthInput value={length} onChange={setLength} opts={{ singleEntry: true }} />
      <AutocompleteInput
        title="Find or name an exercise"
        entries={[
          ["Lunge", "lunge"],
          ["Plank", "plank"],
          ["Squat", "squat"],
        ]}
        value={found}
        onChange={setFound}
        addCustom="Use my own text"
        width={320}
      />
      <OptionSheetField
        component={{ title: "How do you feel?", $data: { source: moods } }}
        value={mood}
        onChange={setMood}
      />
      {isDeleted ? (
        <Typography color="textSecondary">Deleted</Typography>
      ) : (
        <div>
          <ConfirmDeleteButton variant="button" onDelete={() => setDeleted(true)} />
          <ConfirmDeleteButton onDelete={() => setDeleted(true)} />
          <ConfirmButton confirm="Yes, really delete" onConfirm={() => setDeleted(true)}>
            Delete all
          </ConfirmButton>
        </div>
      )}
    </Box>
  );
}
