import { Box, Typography } from "@mui/material";
import { memo, Suspense, useEffect, useMemo, useState } from "react";
import { useIntl } from "react-intl";
import { isMissing } from "../../core/support/documents/isMissing";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { isolated } from "../../locales/isolated";
import FieldSkeleton from "../../ui/forms/FieldSkeleton";
import { readsTheSame } from "../../ui/kinds/Kind";
import PartBoundary from "../../ui/loading/PartBoundary";
import { Tracker } from "../trackers/Tracker";
import { TrackerService } from "../trackers/TrackerService";
import type { CaptureControlProps } from "./CaptureControlProps";
import type { CaptureKind } from "./CaptureKind";
import type { CaptureProperty } from "./CaptureProperty";
import { captureKindOf } from "./captureKinds";
import { captureState } from "./captureState";

type CaptureFieldProps = {
  /** Path of the value in the document. */
  api: string;
  component: CaptureProperty;
  value?: unknown;
  /** All values of the entry. */
  document: Record<string, unknown>;
  onChange: (path: string, value: unknown) => void;
  /** Gets what the field holds before anybody touches it; `onChange` does where there is no difference. */
  onStart?: (path: string, value: unknown) => void;
  onTrigger?: (kind: string) => void;
  fileCount?: number;
  /** Whom the entry is about. */
  userId?: string;
  isContinued?: boolean;
  isDraft?: boolean;
};

/** Enters one value of a tracker, as the tracker's schema says. */
export default function CaptureField(props: CaptureFieldProps) {
  return (
    <PartBoundary name={props.component.title} of={props.component}>
      <OpenField {...props} />
    </PartBoundary>
  );
}

function OpenField(props: CaptureFieldProps) {
  const { api, component, value, document, onTrigger, fileCount, userId } = props;
  const [kind] = useState(() => captureKindOf(String(Tracker.getAttr("captureAs", component))));
  const [wasFilled, setWasFilled] = useState(Boolean(value));
  if (value && !wasFilled) setWasFilled(true);
  const state = captureState(component.$capture?.rule, { value, wasFilled, document, userId });
  const { locale } = useIntl();
  const shown = useMemo(() => {
    const { title, description } = component;
    return { ...component, title: isolated(title, locale), description: isolated(description, locale) };
  }, [component, locale]);
  const isShown = kind !== undefined && state !== "hidden";
  const writePath = useStableCallback(props.onChange);
  const write = useStableCallback((given?: unknown) => {
    // A missing value would get the default or the first choice again; an empty one says that there is none.
    const next = given ?? (component.default || component.$capture?.auto ? "" : undefined);
    props.onChange(api, next);
    if (component.$alias) props.onChange(component.$alias, next);
  });
  const begin = useStableCallback((start: unknown, hasAlias = true) => {
    const report = props.onStart ?? props.onChange;
    report(api, start);
    if (hasAlias && component.$alias) report(component.$alias, start);
  });

  // An empty text or a 0 is something that the member entered; only a missing value gets the default.
  useEffect(() => {
    if (value !== undefined && value !== null) return;
    if (!isShown && !component.default) return;
    const start = kind?.start ? kind.start(component) : startOf(component, kind);
    if (!isMissing(start)) begin(start, kind?.start !== undefined);
  });

  if (!isShown) return null;
  return (
    <Box data-ref={component.$ref || undefined} sx={{ overflowWrap: "anywhere", hyphens: "auto" }}>
      <Suspense fallback={<FieldSkeleton />}>
        <Control
          kind={kind}
          component={shown}
          value={value}
          onChange={write}
          onStart={begin}
          onFullPathChange={writePath}
          disabled={state === "disabled"}
          isContinued={props.isContinued}
          isDraft={props.isDraft}
          onTrigger={onTrigger}
          fileCount={fileCount}
          document={document}
        />
      </Suspense>
      {shown.description && (
        <Typography component="p" color="textSecondary" sx={{ mt: 0.5, fontSize: "0.9em", lineHeight: 1.45 }}>
          {shown.description}
        </Typography>
      )}
    </Box>
  );
}

function startOf(property: CaptureProperty, kind?: CaptureKind): unknown {
  if (!property.default) return undefined;
  const start = TrackerService.Normalize(property.default);
  // A field that nobody ever sees stores what its schema says, whatever its kind could show.
  const isSeen = property.$capture?.rule?.setting !== "never";
  return isSeen && kind?.read ? kind.read(start, property) : start;
}

type ControlProps = CaptureControlProps & { kind: CaptureKind };

/** Every keystroke lays out all fields of a form; a control draws again only when something that it reads changed. */
const Control = memo(
  function Control({ kind, ...props }: ControlProps) {
    return <kind.Part {...props} />;
  },
  (before, after) =>
    (Object.keys(after) as (keyof ControlProps)[]).every(
      (key) => key === "document" || Object.is(before[key], after[key]),
    ) && readsTheSame(after.kind, after.component, before.document, after.document),
);
