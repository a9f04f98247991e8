import { Button } from "@mui/material";
import type { ComponentType } from "react";
import { createPortal } from "react-dom";
import { FormattedMessage } from "react-intl";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "./LoadFailed";

// biome-ignore lint/suspicious/noExplicitAny: each part has properties of its own
type Part = ComponentType<any>;
type Load<P extends Part> = () => Promise<{ default: P }>;

/**
 * For `lazy`: a part whose code can't be fetched would take the whole client down, and could never be fetched again.
 * With this it says so in its place, and is fetched again whenever it is shown or asked to.
 */
export function retriable<P extends Part>(load: Load<P>): Load<P> {
  const standIn = ((props: object) => <Retry load={load} props={props} />) as unknown as P;
  return () =>
    load().catch((failure) => {
      Log.error(failure);
      return { default: standIn };
    });
}

const showModal = (dialog: HTMLDialogElement | null) => dialog?.showModal();

type RetryProps = {
  load: Load<Part>;
  /** What has a `close` is a dialog. */
  props: { open?: boolean; close?: () => void };
};

function Retry({ load, props }: RetryProps) {
  const { data, error, loading, retry } = useLatest(load, [load]);
  if (data) return <data.default {...props} />;
  if (!error || loading) return null;
  const { open = true, close } = props;
  if (!close) return <LoadFailed error={error} onRetry={retry} />;
  if (!open) return null;
  // Its place in the page may be out of sight.
  return createPortal(
    <dialog ref={showModal} className="failed-dialog" onClose={() => close()}>
      <LoadFailed error={error} onRetry={retry} />
      <Button data-back-key onClick={() => close()}>
        <FormattedMessage id="button.close" defaultMessage="Close" />
      </Button>
    </dialog>,
    document.body,
  );
}
