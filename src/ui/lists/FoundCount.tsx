import { type ReactNode, useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";

/** Screen readers say each typed letter, which would drown the answer. In milliseconds. */
const typingPause = 1000;

export type Found = number | `${number}+` | "too short";

/** How many a search has found, where `count` were read and there may be more. */
export const foundSoFar = (count: number, hasMore?: boolean | null): Found => (hasMore ? `${count}+` : count);

type FoundCountProps = {
  /** What is sought. */
  text?: string | null;
  /** Missing while the answer to this text isn't there. Some texts are too short to be asked. */
  found?: Found;
  /** Of what, where several kinds are sought at once. */
  of?: ReactNode;
};

/** Says what a search has found to those who don't see it, once they have stopped typing. */
export default function FoundCount({ text, found, of }: FoundCountProps) {
  const [said, setSaid] = useState<Pick<FoundCountProps, "text" | "found">>({});
  useEffect(() => {
    // What was said stays while the same is asked again, so that nobody hears it twice.
    if (found === undefined) return;
    const pause = setTimeout(() => setSaid({ text, found }), typingPause);
    return () => clearTimeout(pause);
  }, [text, found]);
  return (
    <div style={{ position: "relative" }}>
      {/* Only what changes in a place that was there before is read out. */}
      <div role="status" className="visually-hidden">
        {text && said.text === text && <Answer found={said.found} of={of} />}
      </div>
    </div>
  );
}

function Answer({ found, of }: Pick<FoundCountProps, "found" | "of">) {
  if (found === "too short") {
    return (
      <FormattedMessage id="search.type-more" defaultMessage="Type a little more to start the search." />
    );
  }
  return (
    <>
      {of} <FormattedMessage id="search.count" defaultMessage="{count} found" values={{ count: found }} />
    </>
  );
}
