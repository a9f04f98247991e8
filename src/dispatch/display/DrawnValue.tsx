import PartBoundary from "../../ui/loading/PartBoundary";
import type { Draw } from "./displayKinds";
import type { ShownValue } from "./ShownValue";

type DrawnValueProps = { draw?: Draw; shown: ShownValue };

/** A value in one of its places. One that its kind can't draw costs that place only. */
export default function DrawnValue(props: DrawnValueProps) {
  return (
    <PartBoundary>
      <Drawing {...props} />
    </PartBoundary>
  );
}

function Drawing({ draw, shown }: DrawnValueProps) {
  return draw?.(shown);
}
