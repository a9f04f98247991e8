import FaIcon from "../../../ui/icons/FaIcon";
import { classNames } from "../../../ui/layout/classNames";
import "./steps.css";

type StepProgressProps = {
  count: number;
  /** The first one is 0. */
  current: number;
  /** One side of the current one is done. */
  half?: boolean;
  /** Gets how many count as done. */
  jump?: (done: number) => void;
};

const mostDots = 6;

/** How many sets are done. A tap goes to another one. */
export default function StepProgress({ count, current, half, jump }: StepProgressProps) {
  if (count < 2) return null;
  if (count > mostDots) {
    return (
      <p className="step-count">
        {Math.min(current + 1, count)} / {count}
      </p>
    );
  }
  return (
    <ol className="step-dots" style={{ width: `${Math.min(Math.max(count, 3), 5) * 20}%` }}>
      {Array.from({ length: count }, (_, index) => (
        <li key={index} aria-current={index === current ? "step" : undefined}>
          <button
            type="button"
            className={classNames("plain-button step-dot", index <= current && "step-dot-reached")}
            aria-label={String(index + 1)}
            disabled={!jump}
            onClick={() => jump?.(index + 1)}
          >
            {dotMark(index, current, half)}
          </button>
        </li>
      ))}
    </ol>
  );
}

function dotMark(index: number, current: number, half?: boolean) {
  if (index < current) return <FaIcon icon="fas fa-check" />;
  return index === current && half ? <FaIcon icon="fas fa-adjust" /> : index + 1;
}
