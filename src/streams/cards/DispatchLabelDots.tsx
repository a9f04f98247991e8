/*
 * Draws a dot of colour for each of the session's labels that the dispatch has, and nothing when
 * there are none. The names stand beside the dots as hidden text, because a colour alone tells a
 * screen reader nothing.
 */
import type { CSSProperties } from "react";
import { useSession } from "../../core/server/useSession";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchLabelModel } from "../../dispatch/service/DispatchLabelModel";
import ColorSwatch from "../../ui/icons/ColorSwatch";

type DispatchLabelDotsProps = { dispatch: Dispatch; className?: string; style?: CSSProperties };

export default function DispatchLabelDots({ dispatch, className, style }: DispatchLabelDotsProps) {
  // Starting from the session's list gives the dots its order. Entries without an id are dropped
  // before the dispatch is asked about them.
  const labels = useSession()
    .getDispatchLabels()
    .filter((label) => label?.id && DispatchLabelModel.hasLabel(label.id, dispatch));
  if (labels.length === 0) return null;
  return (
    <span className={className} style={style}>
      <span className="visually-hidden">{labels.map((label) => label?.name).join(", ")}</span>
      {labels.map((label) => (
        <ColorSwatch key={label?.id} color={label?.color} size={10} />
      ))}
    </span>
  );
}
