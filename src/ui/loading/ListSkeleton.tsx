import { Skeleton } from "@mui/material";
import { useIntl } from "react-intl";

type ListSkeletonProps = {
  rows?: number;
  /** The shape of a row: a person or channel with its picture, a card, or a line of text. */
  shape?: "avatar" | "card" | "line";
};

/** The shape of a list while it loads. It shows after 300 ms, so quick answers cause no flicker. */
export default function ListSkeleton({ rows = 6, shape = "avatar" }: ListSkeletonProps) {
  const { formatMessage } = useIntl();
  return (
    <div
      role="status"
      aria-label={formatMessage({ id: "loading", defaultMessage: "Loading" })}
      className="late list-skeleton"
    >
      {Array.from({ length: rows }, (_, index) => (
        <div key={index} className={`skeleton-${shape}`}>
          {shape === "card" && <Skeleton variant="rounded" height={132} />}
          {shape === "line" && <Skeleton width={`${70 - ((index * 17) % 35)}%`} />}
          {shape === "avatar" && (
            <>
              <Skeleton variant="circular" width={40} height={40} />
              <div>
                <Skeleton width={`${55 - ((index * 13) % 20)}%`} />
                <Skeleton width={`${85 - ((index * 17) % 30)}%`} />
              </div>
            </>
          )}
        </div>
      ))}
    </div>
  );
}
